using System.Diagnostics;
using ContentTool;
using ContentTool.Records;
using ContentTool.Tables;
using ContentTool.Texts;

if (args is ["publish", var packed, var release])
{
    // Another build may be writing there.
    using var held = Build.Hold(packed);
    PublishedData.Write(packed, release);
    return 0;
}
if (args is ["names", var server, var repository]) return RecordsCheck.Run(server, repository) ? 0 : 1;
var pace = Pace.Whole;
if (args.Length > 2 && Enum.TryParse(args[2], ignoreCase: true, out pace))
{
    if (args is [_, _, _, var game]) EndWith(int.Parse(game));
}
else if (args.Length != 2)
{
    Console.Error.WriteLine("""
        ContentTool CONTENT-FOLDER DATA-FOLDER      checks the game's content and packs what has changed
        ... login|role|world|lessons|rest [PROCESS]         at the first start: only this share of what takes long, while the process runs
        ContentTool publish DATA-FOLDER FOLDER      copies packed content for a game that others download
        ContentTool names SERVER REPOSITORY         checks the names of tables and columns in the code of server and client
        """);
    return 2;
}

// In this order: a step may use the names that earlier ones have listed.
IStep[] steps =
[
    new PlainFiles(),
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

using var build = new Build(args[0], args[1], pace);
return build.Run(steps) ? 0 : 1;

// Nobody waits for pictures once the game is closed. The next start goes on.
static void EndWith(int process) => new Thread(() =>
{
    try { Process.GetProcessById(process).WaitForExit(); }
    catch (ArgumentException) { }                               // it has ended already
    Environment.Exit(0);
}) { IsBackground = true }.Start();
