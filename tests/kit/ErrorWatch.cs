using Engine;
using Xunit;

namespace TestKit;

/// <summary>
/// Base of every test that runs engine or client code. Handlers catch their exceptions and log them, so a broken one
/// looks like success: each logged error that the test did not announce with <see cref="Expect"/> fails it.
/// </summary>
public abstract class ErrorWatch : IDisposable
{
    readonly List<string> errors = [];
    readonly List<string> expected = [];

    /// <summary>Many tests look for English words, whatever their machine speaks.</summary>
    static ErrorWatch() => Environment.SetEnvironmentVariable("LANGUAGE", "en");

    protected ErrorWatch() => Log.Written += Keep;

    /// <summary>Announces one logged error that contains this text; it must come.</summary>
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
                Assert.True(at >= 0, $"The announced error \"{part}\" was not logged, but:\n{string.Join("\n", errors)}");
                errors.RemoveAt(at);
            }
            Assert.True(errors.Count == 0, "Errors were logged:\n" + string.Join("\n", errors));
        }
    }

    protected virtual bool IsFault(LogLevel level, string text) => level == LogLevel.Error;

    void Keep(LogLevel level, string text)
    {
        if (!IsFault(level, text)) return;
        lock (errors) errors.Add(text);
    }
}
