namespace Externals.Tests;

public static class ScratchFolder
{
    /// <summary>Materials that a test has asked for grow on other threads, and may put their files here while the folder is emptied.</summary>
    public static void Delete(string folder)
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
