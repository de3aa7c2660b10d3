using PatchTool;

if (args is not [var released, var fresh, var folder, var version, .. var later])
{
    Console.Error.WriteLine("""
        usage: PatchTool RELEASED-DATA NEW-DATA PATCH-FOLDER VERSION [LATER ...]
        Makes a patch of all files in NEW-DATA that RELEASED-DATA, the data of the installed game, lacks or has otherwise.
        A shader is part of the program; another one for "Map/Fog" is the file shaders/Map/Fog.glsl in NEW-DATA.
        LATER names top folders whose files come while people play, and are used from the next start on.
        Offer it with: dotnet run --project server -- --patches PATCH-FOLDER
        """);
    return 2;
}
var files = Patch.Changes(released, fresh).ToList();
foreach (var fixedOne in files.Where(f => !Patch.CanPatch(f.Path))) Console.Error.WriteLine($"left out: {fixedOne.Path} comes only with a new installation");
Patch.Write(files.Where(f => Patch.CanPatch(f.Path)), folder, version, later);
return 0;
