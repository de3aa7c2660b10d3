using Engine;
using Xunit;

namespace TestKit;

/// <summary>
/// The base class of tests that must fail if anything logs an error. Handlers catch their exceptions and only log them,
/// so a broken one would look like success. Tests can announce errors that they expect with <see cref="Expect"/>.
/// </summary>
public abstract class ErrorWatch : IDisposable
{
    readonly List<string> errors = [];
    readonly List<string> expected = [];

    /// <summary>Sets the language, because many tests look for English words.</summary>
    static ErrorWatch() => Environment.SetEnvironmentVariable("LANGUAGE", "en");

    protected ErrorWatch() => Log.Written += Keep;

    /// <summary>Announces one logged error that contains this text. The test fails if it doesn't come.</summary>
    protected void Expect(string part) => expected.Add(part);

    public virtual void Dispose()
    {
        Log.Written -= Keep;
        GC.SuppressFinalize(this);
        lock (errors)
        {
            foreach (var part in expected)
            {
                var at = errors.FindIndex(e => e.Contains(part, StringComparison.Ordinal));
                Assert.True(
                    at >= 0,
                    $"The announced error \"{part}\" was not logged, but:\n{string.Join("\n", errors)}"
                );
                errors.RemoveAt(at);
            }
            Assert.True(errors.Count == 0, "Errors were logged:\n" + string.Join("\n", errors));
        }
    }

    protected virtual bool IsFault(LogLevel level, string text) => level == LogLevel.Error;

    void Keep(LogLevel level, string text)
    {
        if (!IsFault(level, text))
            return;
        lock (errors)
            errors.Add(text);
    }
}
