namespace Externals.Tests;

public static class ScratchFolder
{
    public static void Delete(string folder)
    {
        DeleteNow(folder);
        // What still comes from other threads after a test is saved all the same, and brings the folder back.
        AppDomain.CurrentDomain.ProcessExit += (_, _) => DeleteNow(folder);
    }

    /// <summary>Materials that a test has asked for grow on other threads, and may put their files here while the folder is emptied.</summary>
    private static void DeleteNow(string folder)
    {
        for (int i = 0; Directory.Exists(folder); i++)
        {
            try
            {
                Directory.Delete(folder, recursive: true);
            }
            catch (IOException) when (i < 20)
            {
                Thread.Sleep(10);
            }
        }
    }
}
