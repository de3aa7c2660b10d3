using Xunit;

/// <summary>
/// Base class of tests whose server runs from the beginning to the end of each test. Their cleanup is here, because the
/// test framework doesn't call it on classes that are only IAsyncDisposable.
/// </summary>
public abstract class ServerTest : IAsyncLifetime
{
    public Task InitializeAsync() => Task.CompletedTask;

    /// <summary>Stops the server and removes its files.</summary>
    public abstract Task DisposeAsync();
}
