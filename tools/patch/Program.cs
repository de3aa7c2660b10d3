/*
 * Picks one of three jobs by the shape of the command line: making a key pair, signing program
 * code, or building a patch from two data folders. Cases are tried from top to bottom, so the two
 * that begin with a fixed word must stay above the general one. Library and Patch do the work; a
 * handled error or unknown usage ends in Fail.
 */
using System.Security.Cryptography;
using PatchTool;

switch (args)
{
    case ["key", var secretFile, var publicFile]:
        if (File.Exists(secretFile))
            return Fail(
                $"{secretFile} exists already. Games with its public key would reject code that is signed with another key."
            );
        var (secretKey, publicKey) = Library.NewKey();
        // Other users of the computer must not read the secret key.
        var onlyForOwner = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        // Setting UnixCreateMode throws on Windows.
        if (!OperatingSystem.IsWindows())
            onlyForOwner.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using (var file = new StreamWriter(secretFile, onlyForOwner))
            file.Write(secretKey);
        // Comes after the secret key is saved, so a failure there leaves an existing public key
        // file untouched.
        File.WriteAllText(publicFile, publicKey);
        return 0;

    case ["library", var code, var key, var folder]:
        try
        {
            Library.Write(File.ReadAllBytes(code), File.ReadAllText(key), folder);
        }
        catch (Exception e)
            when (e is ArgumentException or IOException or CryptographicException or BadImageFormatException)
        {
            return Fail(e.Message);
        }
        return 0;

    // Needs four arguments or more; with exactly four, later is empty. Its names must be in lower
    // case like the bundles: "maps" matches maps.vexa3d, "Maps" doesn't.
    case [var released, var fresh, var folder, var version, .. var later]:
        // Changes is lazy, so without the list both loops below would read and compare the folders
        // again.
        var files = Patch.Changes(released, fresh).ToList();
        foreach (var file in files.Where(f => !Patch.CanPatch(f.Path)))
            Console.Error.WriteLine($"left out: {file.Path} can't be patched. Players need a new installation for it");
        Patch.Write(files.Where(f => Patch.CanPatch(f.Path)), folder, version, later);
        return 0;

    default:
        return Fail(
            """
            usage: PatchTool RELEASED-DATA NEW-DATA PATCH-FOLDER VERSION [LATER ...]
            Creates a patch with all files in NEW-DATA that are new or changed since RELEASED-DATA, the data of the installed game.
            Shaders are part of the program. To replace the shader "Map/Fog", add the file shaders/Map/Fog.glsl to NEW-DATA.
            LATER names top-level folders whose files are downloaded while people play, and used from the next start.

                   PatchTool key SECRET-FILE PUBLIC-FILE
            Creates the key pair with which you sign the program code for installed games.

                   PatchTool library CODE.dll SECRET-FILE PATCH-FOLDER
            Signs program code and adds it to the patch folder.

            To offer both to players: dotnet run --project server -- --patches PATCH-FOLDER
            """
        );
}

// Returns the exit code, so that a case can report and end in one statement.
static int Fail(string text)
{
    Console.Error.WriteLine(text);
    return 2;
}
