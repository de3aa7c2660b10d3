using ContentTool;
using ContentTool.Tables;
using ContentTool.Texts;

if (args.Length != 2)
{
    Console.Error.WriteLine("usage: ContentTool CONTENT-FOLDER DATA-FOLDER");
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
    new ArtStep(),
    new SoundStep(),
];

using var build = new Build(args[0], args[1]);
return build.Run(steps) ? 0 : 1;
