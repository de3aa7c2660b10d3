// Simulates lords who play by themselves: dotnet run --project tools/lords -- [DAYS] [LORD ...] [--keep FOLDER]
using Common;
using TestKit.Lords;

var days = args.Length > 0 && int.TryParse(args[0], out var wanted) ? wanted : 30;
string? keep = null;
var names = new List<string>();
for (var i = 0; i < args.Length; i++)
{
    if (i > 0 && args[i - 1] == "--keep")
        keep = Path.GetFullPath(args[i]);
    else if (args[i] != "--keep" && !int.TryParse(args[i], out _))
        names.Add(args[i]);
}

// Create the lock file in the folder, because the game only accepts a folder that has one.
using var own = keep is null ? null : new OwnFolder(keep);

// A kept world ends at the present time, so that people can go on playing in it.
await using var month = new Month(
    Habit.All.Where(habit => names.Count == 0 || names.Contains(habit.Lord, StringComparer.OrdinalIgnoreCase)),
    keep is null ? null : Path.Combine(keep, "world"),
    keep is null ? null : DateTimeOffset.UtcNow.ToUnixTimeSeconds() - (long)days * ServerDays.Seconds
);
month.Play(days, Console.Error.WriteLine);
Console.WriteLine(month.Report());
