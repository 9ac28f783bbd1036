namespace System.Runtime.CompilerServices;

/// <summary>Lets records be used here: the framework that the compiler runs generators on doesn't have it.</summary>
internal static class IsExternalInit;
