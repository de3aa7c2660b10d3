namespace Engine;

/// <summary>A place that assets come from.</summary>
public interface IAssetSource
{
    /// <summary>Returns the asset, or null if this source doesn't have it.</summary>
    object? Open(string path, Type type);
}

/// <summary>A source that can be used from any thread, so that background loads take no frame time.</summary>
public interface IBackgroundSource : IAssetSource;

/// <summary>An asset whose loading must be finished on the main thread.</summary>
/// <param name="Pictures">Returns the paths of the textures that Finish will load. A background load reads them first,
/// so that Finish is fast.</param>
public sealed record LateAsset(Func<object?> Finish, Func<IEnumerable<string>>? Pictures = null);
