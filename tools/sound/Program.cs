using Engine;
using SoundTool;

// A command line tool for people who write recipes: bakes one file, plays each event through the game's own mixer, and
// prints length and levels.
if (args.Length is < 1 or > 2)
{
    Console.Error.WriteLine("usage: SoundTool FILE.sound [FOLDER-FOR-WAV-FILES]");
    return 2;
}
Log.Written += (_, text) => Console.Error.WriteLine(text);
var bank = Path.GetTempFileName();
try
{
    new BankBaker(args[0], bank).Bake();
    Console.WriteLine($"{new FileInfo(bank).Length / 1024} KB");
    foreach (var (name, _) in BankBaker.Events(args[0]))
        Listening.Report(bank, name, args.ElementAtOrDefault(1));
    return 0;
}
catch (SoundRecipeException e)
{
    Console.Error.WriteLine($"{e.File}({e.Line}): {e.Message}");
    return 1;
}
finally
{
    File.Delete(bank);
}
