using System.Diagnostics;
using ContentTool;
using ContentTool.Records;
using ContentTool.Tables;
using ContentTool.Texts;

if (args is ["publish", var packed, var release])
{
    // Wait for other builds that may be writing to this folder.
    using var held = Build.Lock(packed);
    PublishedData.Write(packed, release);
    return 0;
}
if (args is ["names", var server, var repository])
    return RecordsCheck.Run(server, repository) ? 0 : 1;
var pace = Pace.Whole;
if (args.Length > 2 && Enum.TryParse(args[2], ignoreCase: true, out pace))
{
    if (args is [_, _, _, var game])
        EndWith(int.Parse(game));
}
else if (args.Length != 2)
{
    Console.Error.WriteLine(
        """
        ContentTool CONTENT-FOLDER DATA-FOLDER      checks the game's content and packs what has changed
        ... login|role|world|lessons|rest [PROCESS]         at the first start: only this share of what takes long, while the process runs
        ContentTool publish DATA-FOLDER FOLDER      copies packed content for a game that others download
        ContentTool names SERVER REPOSITORY         checks the names of tables and columns in the code of server and client
        """
    );
    return 2;
}

// The order matters: a step can use names that earlier steps have listed.
IStep[] steps =
[
    new PlainFiles(),
    new LocalFiles(),
    new ContractsStep(),
    new TextsStep(),
    new TablesStep(),
    new BattleStep(),
    new LayoutsStep(),
    // Make the sounds at the same time as the pictures, because neither needs the other.
    new SideBySide(new ArtStep(), new SoundStep()),
    new FilmStep(),
];

using var build = new Build(args[0], args[1], pace);
return build.Run(steps) ? 0 : 1;

// Ends this process with the game, because nobody is waiting for the pictures any more. The next start continues the
// work.
static void EndWith(int process) =>
    new Thread(() =>
    {
        try
        {
            Process.GetProcessById(process).WaitForExit();
        }
        catch (ArgumentException) { } // it has ended already
        Environment.Exit(0);
    })
    {
        IsBackground = true,
    }.Start();
