namespace Common;

/// <summary>A place of the map that the player wants to save.</summary>
public sealed record NewBookmark : IMessageValues
{
    public required int X { get; init; }
    public required int Y { get; init; }

    /// <summary>The name that the player has typed. If it is empty, the server uses the default name.</summary>
    [Wide]
    public required string Name { get; init; }

    /// <summary>The name for a place without a typed name. It says what is there, for example "Woods Lv. 3".</summary>
    [Wide]
    public required string DefaultName { get; init; }
}

/// <summary>A bookmark that the player wants to delete.</summary>
public sealed record UnwantedBookmark : IMessageValues
{
    /// <summary>
    /// The position in the player's list, from 0. The server ignores it: rows move up when another one is deleted, so
    /// it could mean the wrong bookmark.
    /// </summary>
    public required int Row { get; init; }

    public required int X { get; init; }
    public required int Y { get; init; }
}

/// <summary>The holders of the places that the player has saved.</summary>
public sealed record BookmarkHolders : IMessageValues
{
    /// <summary>
    /// The name of a player or an alliance for each bookmark, in the order of the player's list. Empty for places
    /// without a holder.
    /// </summary>
    [Wide]
    [Uncounted]
    public required List<string> Names { get; init; }
}
