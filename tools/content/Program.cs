using ContentTool;
using ContentTool.Tables;
using ContentTool.Texts;

if (args is ["publish", var packed, var release])
{
    PublishedData.Write(packed, release);
    return 0;
}
if (args.Length != 2)
{
    Console.Error.WriteLine("""
        ContentTool CONTENT-FOLDER DATA-FOLDER      checks the game's content and packs what has changed
        ContentTool publish DATA-FOLDER FOLDER      copies packed content for a game that others download
        """);
    return 2;
}

// In this order: a step may use the names that earlier ones have listed.
IStep[] steps =
[
    new PlainFiles(), new ContractsStep(),
    new LocalFiles(),
    new ContractsStep(),
    new TextsStep(),
    new TablesStep(),
    new BattleStep(),
    new LayoutsStep(),
    // Sounds take one processor, which the pictures hardly miss.
    new SideBySide(new ArtStep(), new SoundStep()),
    new FilmStep(),
];

using var build = new Build(args[0], args[1]);
return build.Run(steps) ? 0 : 1;
