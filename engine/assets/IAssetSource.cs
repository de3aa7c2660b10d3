namespace Engine;

/// <summary>A place that assets come from.</summary>
public interface IAssetSource
{
    /// <summary>Null: not here, ask the next source.</summary>
    object? Open(string path, Type type);
}

/// <summary>A source that may be asked on any thread, so that loads in the background cost no frame time.</summary>
public interface IBackgroundSource : IAssetSource;

/// <summary>The answer of a source that still has to do something on the main thread.</summary>
/// <param name="Pictures">Paths of textures that it will ask for: a load in the background reads them there first.</param>
public sealed record LateAsset(Func<object?> Finish, Func<IEnumerable<string>>? Pictures = null);
