using FilmTool;

// For whoever writes a film: makes one from pictures that are drawn already.
if (args.Length != 3)
{
    Console.Error.WriteLine("usage: FilmTool FILE.shots DATA-FOLDER FILE.film");
    return 2;
}
try
{
    new FilmBaker(FilmRecipe.Read(args[0]), args[1], args[2]).Bake();
    Console.WriteLine($"{new FileInfo(args[2]).Length / 1024} KB");
    return 0;
}
catch (ShotsException e)
{
    Console.Error.WriteLine($"{e.File}({e.Line}): {e.Message}");
    return 1;
}
