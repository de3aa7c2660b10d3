using System.Security.Cryptography;
using PatchTool;

switch (args)
{
    case ["key", var secretFile, var publicFile]:
        if (File.Exists(secretFile)) return Fail($"{secretFile} is there already. Games that know its public half would take nothing signed with another one.");
        var (secret, known) = Library.NewKey();
        var mine = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows()) mine.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using (var file = new StreamWriter(secretFile, mine)) file.Write(secret);
        File.WriteAllText(publicFile, known);
        return 0;

    case ["library", var code, var key, var folder]:
        try { Library.Write(File.ReadAllBytes(code), File.ReadAllText(key), folder); }
        catch (Exception e) when (e is ArgumentException or IOException or CryptographicException or BadImageFormatException) { return Fail(e.Message); }
        return 0;

    case [var released, var fresh, var folder, var version, .. var later]:
        var files = Patch.Changes(released, fresh).ToList();
        foreach (var fixedOne in files.Where(f => !Patch.CanPatch(f.Path)))
            Console.Error.WriteLine($"left out: {fixedOne.Path} comes only with a new installation");
        Patch.Write(files.Where(f => Patch.CanPatch(f.Path)), folder, version, later);
        return 0;

    default:
        return Fail("""
            usage: PatchTool RELEASED-DATA NEW-DATA PATCH-FOLDER VERSION [LATER ...]
            Makes a patch of all files in NEW-DATA that RELEASED-DATA, the data of the installed game, lacks or has otherwise.
            A shader is part of the program; another one for "Map/Fog" is the file shaders/Map/Fog.glsl in NEW-DATA.
            LATER names top folders whose files come while people play, and are used from the next start on.

                   PatchTool key SECRET-FILE PUBLIC-FILE
            Makes the key by which installed games know program code of yours.

                   PatchTool library CODE.dll SECRET-FILE PATCH-FOLDER
            Signs program code and puts it beside the patch.

            Offer both with: dotnet run --project server -- --patches PATCH-FOLDER
            """);
}

static int Fail(string text)
{
    Console.Error.WriteLine(text);
    return 2;
}
