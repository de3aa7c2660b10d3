using Xunit;

/// <summary>
/// Base class of tests whose server runs from the beginning to the end of each test. Their cleanup is here, because the
/// test framework doesn't call it on classes that are only IAsyncDisposable.
/// </summary>
public abstract class ServerTest : IAsyncLifetime
{
    /// <summary>The server, which each class starts itself.</summary>
    protected LocalServer server = null!;

    public Task InitializeAsync() => Task.CompletedTask;

    /// <summary>Stops the server and removes its files.</summary>
    public abstract Task DisposeAsync();

    /// <summary>Runs a function on the world's thread.</summary>
    protected T Ask<T>(Func<T> question) => server.Loop.Ask(question);

    /// <inheritdoc cref="Ask{T}"/>
    protected void Ask(Action action) => server.Loop.Ask(action);
}
