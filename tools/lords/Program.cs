// Simulates lords who play by themselves: dotnet run --project tools/lords -- [DAYS] [LORD ...] [--keep FOLDER]
using Common;
using TestKit.Lords;

var days = args.Length > 0 && int.TryParse(args[0], out var wanted) ? wanted : 30;
var keep =
    Array.IndexOf(args, "--keep") is >= 0 and var at && at + 1 < args.Length ? Path.GetFullPath(args[at + 1]) : null;
var names = args.Where(
        (arg, place) => !int.TryParse(arg, out _) && arg != "--keep" && (place == 0 || args[place - 1] != "--keep")
    )
    .ToList();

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
