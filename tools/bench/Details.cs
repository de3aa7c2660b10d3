namespace Bench;

/// <summary>Details of a measurement. They are only printed if the environment variable BENCH_VERBOSE is set.</summary>
static class Details
{
    public static void Print(Func<string> text)
    {
        if (Environment.GetEnvironmentVariable("BENCH_VERBOSE") != null)
            Console.Error.WriteLine(text());
    }
}
