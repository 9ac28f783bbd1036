using System.Runtime.CompilerServices;
using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace LocalServer.Tests;

internal static class ManyDatabases
{
    /// <summary>SQLite would count its memory behind one lock for the whole process, and tests that run side by side mostly wait for that.</summary>
    [ModuleInitializer]
    internal static void LetEachWorkAlone()
    {
        const int countsMemory = 9;
        Batteries_V2.Init();
        int result = raw.sqlite3_config(countsMemory, 0);
        if (result != raw.SQLITE_OK) throw new SqliteException("SQLite has begun already.", result);
    }
}
