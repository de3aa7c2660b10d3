namespace Server.World;

// The kinds of objects in the world. The properties and tables of each kind are written in the .tsv files: those that
// clients get in common/records/records.tsv, all others beside the features. tools/records makes the members of these
// classes from them.

/// <summary>An account with its password.</summary>
[Kind("account")]
public sealed partial class Account;

/// <summary>An alliance of players. Later it can become a nation.</summary>
[Kind("alliance")]
public sealed partial class Alliance;

/// <summary>An army of a player.</summary>
[Kind("armies")]
public sealed partial class Army;

/// <summary>A battle that players can watch again from their reports.</summary>
[Kind("battle")]
public sealed partial class SavedBattle;

/// <summary>The current day and era of the world. Each world has only one such thing.</summary>
[Kind("calendar")]
public sealed partial class Calendar;

/// <summary>A city that a player governs. A player can have several.</summary>
[Kind("city")]
public sealed partial class City;

/// <summary>A building of an alliance on the map, such as a fort, a beacon or a catapult.</summary>
[Kind("fort")]
public sealed partial class Fort : IMapPlace, IWalls;

/// <summary>
/// A part of the things on the map that belong to no player, such as treasures and free cities. They are split into
/// many small pieces, because each change saves a whole piece.
/// </summary>
[Kind("frontier")]
public sealed partial class FrontierPiece;

/// <summary>A hero of a player.</summary>
[Kind("heroes")]
public sealed partial class Hero;

/// <summary>An item or a card of a player.</summary>
[Kind("materials")]
public sealed partial class Material;

/// <summary>
/// The properties and tables of a player. A <see cref="Player"/> consists of this role and of the player's things, such
/// as cities and heroes.
/// </summary>
[Kind("player")]
public sealed partial class Role;

/// <summary>A message in a chat room.</summary>
[Kind("said")]
public sealed partial class SavedMessage;

/// <summary>A war between two alliances.</summary>
[Kind("war")]
public sealed partial class War;
