using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>The system's own dialog in which the player chooses a file.</summary>
internal sealed unsafe class FileDialog
{
    private readonly Action<string?> chosen;
    private readonly nint name, pattern;
    private readonly SDL_DialogFileFilter* filter;

    private FileDialog(string kind, string[] endings, Action<string?> chosen)
    {
        this.chosen = chosen;
        name = Marshal.StringToCoTaskMemUTF8(kind);
        pattern = Marshal.StringToCoTaskMemUTF8(string.Join(';', endings.Select(ending => ending.TrimStart('.'))));
        filter = (SDL_DialogFileFilter*)NativeMemory.Alloc((nuint)sizeof(SDL_DialogFileFilter));
        *filter = new SDL_DialogFileFilter { name = (byte*)name, pattern = (byte*)pattern };
    }

    /// <param name="window">Stays behind the dialog.</param>
    /// <param name="title">Of the dialog, in the player's language.</param>
    /// <param name="kind">What is looked for: "Pictures".</param>
    /// <param name="endings">Of the files' names.</param>
    /// <param name="chosen">Gets the path, null when none was chosen, or an empty one when no dialog came; called on any thread.</param>
    public static void Open(SDL_Window* window, string title, string kind, string[] endings, Action<string?> chosen)
    {
        // The system keeps the filter until it answers, so it lives as long as the dialog.
        var dialog = new FileDialog(kind, endings, chosen);
        nint handle = GCHandle.ToIntPtr(GCHandle.Alloc(dialog));
        var wishes = SDL_CreateProperties();
        SDL_SetStringProperty(wishes, SDL_PROP_FILE_DIALOG_TITLE_STRING, title);
        SDL_SetPointerProperty(wishes, SDL_PROP_FILE_DIALOG_WINDOW_POINTER, (nint)window);
        SDL_SetPointerProperty(wishes, SDL_PROP_FILE_DIALOG_FILTERS_POINTER, (nint)dialog.filter);
        SDL_SetNumberProperty(wishes, SDL_PROP_FILE_DIALOG_NFILTERS_NUMBER, 1);
        SDL_ShowFileDialogWithProperties(SDL_FileDialogType.SDL_FILEDIALOG_OPENFILE, &Answer, handle, wishes);
        SDL_DestroyProperties(wishes);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Answer(nint handle, byte** paths, int filterUsed)
    {
        var owner = GCHandle.FromIntPtr(handle);
        var dialog = (FileDialog)owner.Target!;
        owner.Free();
        if (paths == null) EngineLog.Warning($"No file can be chosen: {SDL_GetError()}");
        // Who cancels has chosen no path, or in some systems an empty one.
        string? first = paths == null ? null : Marshal.PtrToStringUTF8((nint)paths[0]);
        string? path = paths == null ? "" : first is "" ? null : first;
        Marshal.FreeCoTaskMem(dialog.name);
        Marshal.FreeCoTaskMem(dialog.pattern);
        NativeMemory.Free(dialog.filter);
        dialog.chosen(path);
    }
}
