namespace Server.World;

// The rows of tables. The .tsv files say which columns they have, see Things.cs.

/// <summary>
/// How often the alliance has beaten others of one rank, see <see cref="Common.NationProgress.Beaten"/>.
/// </summary>
[Rows("alliance", "beaten", "BeatenNations")]
public sealed partial class BeatenNation;

/// <summary>A red packet: a gift from which each member of the alliance can take a portion.</summary>
[Rows("alliance", "gifts", "RedPackets")]
public sealed partial class StoredRedPacket;

/// <summary>A portion of a red packet, and the member who has taken it.</summary>
[Rows("alliance", "gifts taken", "RedPacketPortions")]
public sealed partial class RedPacketPortion;

/// <summary>An item that the alliance's shop sells today.</summary>
[Rows("alliance", "goods", "Goods")]
public sealed partial class AllianceGood;

/// <summary>A field that belongs to the alliance itself.</summary>
[Rows("alliance", "land", "Land")]
public sealed partial class SharedField : IMapPlace, ILosable;

/// <summary>A line in the alliance's log.</summary>
[Rows("alliance", "log", "Log")]
public sealed partial class AllianceLogLine;

/// <summary>A member of the alliance.</summary>
[Rows("alliance", "members", "Members")]
public sealed partial class AllianceMember;

/// <summary>An office that the alliance has created, or whose rights it has changed.</summary>
[Rows("alliance", "offices", "Offices")]
public sealed partial class AllianceOffice;

/// <summary>The right to march through another alliance's province.</summary>
[Rows("alliance", "passages", "Passages")]
public sealed partial class BoughtPassage;

/// <summary>The relation to another alliance, or an offer of one.</summary>
[Rows("alliance", "relations", "Relations")]
public sealed partial class StoredRelation;

/// <summary>A player who would like to join the alliance.</summary>
[Rows("alliance", "requests", "Requests")]
public sealed partial class JoinRequest;

/// <summary>An effect that the alliance has started on a war fort or a beacon.</summary>
[Rows("fort", "effects", "Effects")]
public sealed partial class StartedWarEffect;

/// <summary>A line in the fort's log.</summary>
[Rows("fort", "log", "Log")]
public sealed partial class FortLogEntryRow;

/// <summary>The fort's stock of one resource, or of one kind of reserves.</summary>
[Rows("fort", "stock", "Stock")]
public sealed partial class FortStock;

/// <summary>The achievements of a player in the war.</summary>
[Rows("war", "fighters", "Fighters")]
public sealed partial class WarFighter;

/// <summary>A stratagem that one of the alliances has used in the war.</summary>
[Rows("war", "stratagems", "Stratagems")]
public sealed partial class UsedStratagem;
