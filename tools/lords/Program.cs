// Lords who play by themselves: dotnet run --project tools/lords -- [DAYS] [LORD ...]
using TestKit.Lords;

var days = args.Length > 0 && int.TryParse(args[0], out var wanted) ? wanted : 30;
var names = args.Where(static arg => !int.TryParse(arg, out _)).ToList();
await using var month = new Month(Habit.All.Where(habit => names.Count == 0 || names.Contains(habit.Lord, StringComparer.OrdinalIgnoreCase)));
month.Play(days, Console.Error.WriteLine);
Console.WriteLine(month.Report());
