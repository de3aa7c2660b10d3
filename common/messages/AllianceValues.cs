namespace Common;

// ---------- the player's own alliance

/// <summary>An overview of the player's own alliance.</summary>
public sealed record AllianceOverview : IMessageValues
{
    [Wide]
    public required string Name { get; init; }

    [Wide]
    public required string Leader { get; init; }
    public required int Level { get; init; }
    public required int Members { get; init; }
    public required int MostMembers { get; init; }
    public required long Experience { get; init; }

    /// <summary>The experience that the next level needs, 0 at the highest level.</summary>
    public required int NextExperience { get; init; }

    [Wide]
    public required string Notice { get; init; }

    /// <summary>The number of players who have asked to join.</summary>
    public required int JoinRequests { get; init; }

    /// <summary>Whether the leader is handing over the leadership.</summary>
    public required bool IsHandingOver { get; init; }

    /// <summary>The alliance's rank, as a number of <see cref="GuildLevel"/>.</summary>
    public required int State { get; init; }

    /// <summary>The number of relations that other alliances have offered.</summary>
    public required int RelationOffers { get; init; }

    /// <summary>The id of the nation's colour, -1 for none.</summary>
    public required int Colour { get; init; }

    [Wide]
    public required string ShortName { get; init; }

    /// <summary>The number of famous cities that the alliance holds.</summary>
    public required int FamousCities { get; init; }

    /// <summary>The leader's home region.</summary>
    public required int Region { get; init; }

    /// <summary>The level that players need to ask to join.</summary>
    public required int LevelToJoin { get; init; }

    /// <summary>1 if the alliance accepts no offers of relations, otherwise 0.</summary>
    public required int IsClosed { get; init; }

    /// <summary>How much the alliance has of the currency "alliance orders".</summary>
    public required int Orders { get; init; }

    /// <summary>The leader's old nation, as a number of <see cref="LandType"/>; 0 for none.</summary>
    public required int OldNation { get; init; }
}

/// <summary>The alliance's log.</summary>
public sealed record AllianceLogList : IMessageValues
{
    public required List<AllianceLogEntry> Entries { get; init; }
}

/// <summary>An event in the alliance's log.</summary>
public sealed record AllianceLogEntry : IMessageValues
{
    /// <summary>The time of the event, in seconds since 1970.</summary>
    public required long Time { get; init; }

    public required AllianceLogEvent Type { get; init; }

    /// <summary>The names and numbers that belong into the text, separated by commas.</summary>
    [Wide]
    public required string Content { get; init; }

    /// <summary>The tab of the log's window in which the event is listed.</summary>
    public required AliLogEventType Tab { get; init; }
}

/// <summary>
/// The places that the alliance holds on the map, except its fields: famous cities, wonders, bridges, ports and
/// its own buildings, such as forts.
/// </summary>
public sealed record AlliancePlaceList : IMessageValues
{
    public required List<AlliancePlace> Places { get; init; }
}

/// <summary>A place that the alliance holds, such as a famous city, a wonder, a bridge or a fort.</summary>
public sealed record AlliancePlace : IMessageValues
{
    /// <summary>The id of the map's area in which the place lies.</summary>
    public required int Area { get; init; }

    [Wide]
    public required string Name { get; init; }

    /// <summary>The kind of the place, as a number of <see cref="CityType"/>.</summary>
    public required int Kind { get; init; }

    public required int X { get; init; }
    public required int Y { get; init; }
    public required int Level { get; init; }
}

/// <summary>The fields that the alliance holds.</summary>
public sealed record AllianceFieldList : IMessageValues
{
    public required List<AllianceField> Fields { get; init; }
}

/// <summary>A field that the alliance holds.</summary>
public sealed record AllianceField : IMessageValues
{
    /// <summary>The kind of land, as a ResType of the table "ResourcesBlock".</summary>
    public required int Kind { get; init; }

    public required int Level { get; init; }
    public required int X { get; init; }
    public required int Y { get; init; }
}

/// <summary>The alliance's own buildings on the map, such as forts and beacons.</summary>
public sealed record AllianceFortList : IMessageValues
{
    public required List<AllianceFort> Forts { get; init; }
}

/// <summary>A building of the alliance on the map, such as a fort or a beacon.</summary>
public sealed record AllianceFort : IMessageValues
{
    [Wide]
    public required string Name { get; init; }
    public required int X { get; init; }
    public required int Y { get; init; }
    public required int Level { get; init; }
}

/// <summary>A call of all members to a province.</summary>
public sealed record AllianceRally : IMessageValues
{
    public required int Province { get; init; }

    /// <summary>
    /// The x coordinate of the fort where the members should meet. If it is null, the server chooses a fort in the
    /// province.
    /// </summary>
    public int? X { get; init; }

    public int? Y { get; init; }
}

/// <summary>
/// An order that changes who can ask to join the alliance, and whether others can offer it a relation.
/// </summary>
public sealed record ChangeAllianceSettings : IMessageValues
{
    /// <summary>The level that players need to ask to join.</summary>
    public required int LevelToJoin { get; init; }

    /// <summary>Whether the alliance accepts no offers of relations.</summary>
    public required bool IsClosed { get; init; }
}

/// <summary>Answers a change of the alliance's notice.</summary>
public sealed record NoticeAnswer : IMessageValues
{
    public required bool IsChanged { get; init; }

    /// <summary>The notice as it is now.</summary>
    [Wide]
    public required string Notice { get; init; }
}

// ---------- finding and joining alliances

/// <summary>An order that founds an alliance.</summary>
public sealed record FoundAlliance : IMessageValues
{
    [Wide]
    public required string Name { get; init; }

    [Wide]
    public required string ShortName { get; init; }
}

/// <summary>
/// The strongest alliances. This is a message for tables of any kind, but the server sends no other table in it.
/// </summary>
public sealed record AllianceList : IMessageValues
{
    public string Table { get; init; } = RecordNameDefine.RECORDNAME_VIR_GUILD;

    [Uncounted]
    public required List<ListedAlliance> Alliances { get; init; }
}

/// <summary>
/// The alliances that were found by name. In this message alone, levels are sent reduced by 1. Its format is fixed, so
/// <see cref="Of"/> and <see cref="Matches"/> convert them.
/// </summary>
public sealed record AllianceSearchResult : IMessageValues
{
    public required List<ListedAlliance> Alliances { get; init; }

    /// <summary>The alliances that were found, with their real levels.</summary>
    public IEnumerable<ListedAlliance> Matches =>
        Alliances.Select(static alliance => alliance with { Level = alliance.Level + 1 });

    public static AllianceSearchResult Of(IEnumerable<ListedAlliance> matches) =>
        new() { Alliances = [.. matches.Select(static alliance => alliance with { Level = alliance.Level - 1 })] };
}

/// <summary>An alliance in the list that players see before they join one.</summary>
public sealed record ListedAlliance : IMessageValues
{
    /// <summary>Not in use, but part of the message, whose format is fixed.</summary>
    public int Unused1 { get; init; }

    [Wide]
    public required string Name { get; init; }

    [Wide]
    public required string Leader { get; init; }
    public required int Members { get; init; }
    public required int Level { get; init; }

    /// <summary>The sum of all members' prestige.</summary>
    public required int Power { get; init; }

    /// <summary>Not in use, but part of the message, whose format is fixed.</summary>
    public int Unused2 { get; init; }

    /// <summary>The leader's old nation, as a number of <see cref="LandType"/>; 0 for none.</summary>
    public required int OldNation { get; init; }

    /// <summary>Whether the player has asked to join.</summary>
    public required bool IsRequested { get; init; }

    public required int MostMembers { get; init; }

    /// <summary>The level that players need to ask to join.</summary>
    public required int LevelToJoin { get; init; }

    /// <summary>1 if the alliance accepts no offers of relations, otherwise 0.</summary>
    public required int IsClosed { get; init; }

    public required int LeaderLevel { get; init; }
}

/// <summary>The players who want to join, for officers who may accept them.</summary>
public sealed record ApplicantList : IMessageValues
{
    public required List<Applicant> Applicants { get; init; }
}

/// <summary>A player who wants to join the alliance.</summary>
public sealed record Applicant : IMessageValues
{
    [Wide]
    public required string Name { get; init; }
    public required int Level { get; init; }

    /// <summary>The player's home region.</summary>
    public required int Region { get; init; }

    /// <summary>The place of the main city; 0, 0 for none.</summary>
    public required int X { get; init; }

    public required int Y { get; init; }
}

/// <summary>The state of a request to join that an officer has answered.</summary>
public sealed record ApplicantAnswered : IMessageValues
{
    public required ApplierAnswer Answer { get; init; }

    [Wide]
    public required string Player { get; init; }
}

/// <summary>Answers a player who has asked to join an alliance, or has withdrawn such a request.</summary>
public sealed record JoinRequestAnswer : IMessageValues
{
    /// <summary>Whether the order has succeeded.</summary>
    public required bool IsDone { get; init; }

    [Wide]
    public required string Alliance { get; init; }
}

// ---------- members

/// <summary>One page of the member list.</summary>
public sealed record MemberPage : IMessageValues
{
    /// <summary>The number of pages in the whole list.</summary>
    public required int Pages { get; init; }

    /// <summary>The number of this page, from 0.</summary>
    public required int Page { get; init; }

    public required List<ListedMember> Members { get; init; }
}

/// <summary>The values of a member that are in both member lists: that of the alliance and that of a group.</summary>
public sealed record MemberScores : IMessageValues
{
    [Wide]
    public required string Name { get; init; }
    public required int Contribution { get; init; }
    public required int WeekContribution { get; init; }
    public required int Exploit { get; init; }
    public required int WeekExploit { get; init; }
    public required int Prestige { get; init; }

    /// <summary>The member's home region.</summary>
    public required int Region { get; init; }

    /// <summary>The place of the main city; 0, 0 for none.</summary>
    public required int X { get; init; }

    public required int Y { get; init; }

    public required MemberRank Identity { get; init; }
}

/// <summary>A member in the list of the whole alliance.</summary>
public sealed record ListedMember : IMessageValues
{
    public required MemberScores Scores { get; init; }

    /// <summary>The member's <see cref="WrittenOffice"/>, empty for none.</summary>
    [Wide]
    public required string Office { get; init; }

    /// <summary>The <see cref="WrittenOffice"/> that leads the member's group, empty for none.</summary>
    [Wide]
    public required string Group { get; init; }

    public required int Nobility { get; init; }
    public required int Level { get; init; }

    // How much damage the member has done to walls, this week and in total.
    public required int WeekAttackPoints { get; init; }
    public required int AttackPoints { get; init; }
}

/// <summary>One page of a group's members.</summary>
public sealed record GroupMemberPage : IMessageValues
{
    /// <summary>The number of pages in the whole list.</summary>
    public required int Pages { get; init; }

    /// <summary>The number of this page, from 0.</summary>
    public required int Page { get; init; }

    public required List<ListedGroupMember> Members { get; init; }
}

/// <summary>A member in the list of a group.</summary>
public sealed record ListedGroupMember : IMessageValues
{
    /// <summary>The <see cref="Role"/> of the member who leads the group.</summary>
    public const int Leads = 2;

    public required MemberScores Scores { get; init; }

    /// <summary><see cref="Leads"/> if the member leads the group, otherwise 0.</summary>
    public required int Role { get; init; }

    public required int Level { get; init; }
    public required int Nobility { get; init; }

    /// <summary>The member's <see cref="WrittenOffice"/>, empty for none.</summary>
    [Wide]
    public required string Office { get; init; }

    // How much damage the member has done to walls, this week and in total.
    public required int WeekAttackPoints { get; init; }
    public required int AttackPoints { get; init; }
}

/// <summary>The names of the alliance's members.</summary>
public sealed record MemberNameList : IMessageValues
{
    public required List<MemberName> Members { get; init; }
}

/// <summary>A member's name, id and portrait.</summary>
public sealed record MemberName : IMessageValues
{
    [Wide]
    public required string Name { get; init; }
    public required string Id { get; init; }
    public required int Portrait { get; init; }
}

/// <summary>The groups of the alliance.</summary>
public sealed record GroupList : IMessageValues
{
    public required List<ListedGroup> Groups { get; init; }
}

/// <summary>A group of the alliance, with its leader and size.</summary>
public sealed record ListedGroup : IMessageValues
{
    /// <summary>The <see cref="WrittenOffice"/> that leads the group. Empty for the members without a group.</summary>
    [Wide]
    public required string Office { get; init; }

    [Wide]
    public required string Leader { get; init; }
    public required int Members { get; init; }
}

// ---------- offices

/// <summary>An order that gives a vacant office to a member.</summary>
public sealed record AppointMember : IMessageValues
{
    [Wide]
    public required string Member { get; init; }

    /// <summary>The office's id.</summary>
    public required int Office { get; init; }
}

/// <summary>All offices of the alliance.</summary>
public sealed record OfficeList : IMessageValues
{
    public required List<ListedOffice> Offices { get; init; }

    /// <summary>
    /// The portrait of each office's holder, 0 for none. The portraits come last, so that clients that don't know them
    /// can still read the offices.
    /// </summary>
    [Uncounted]
    public required List<int> Portraits { get; init; }
}

/// <summary>An office of the alliance, and who has it.</summary>
public sealed record ListedOffice : IMessageValues
{
    public required int Id { get; init; }

    /// <summary>The name of the office: a text key, or the name that the alliance has chosen.</summary>
    [Wide]
    public required string Name { get; init; }

    /// <summary>Whether the alliance has created the office itself.</summary>
    public required bool IsOwn { get; init; }

    /// <summary>The member who has the office, empty for none.</summary>
    [Wide]
    public required string Holder { get; init; }
}

/// <summary>The offices that can be given to members, which are all but the leader's.</summary>
public sealed record AssignableOfficeList : IMessageValues
{
    public required List<AssignableOffice> Offices { get; init; }
}

/// <summary>
/// An office that can be given to a member. It has the same values as a <see cref="ListedOffice"/>, but in another
/// sequence.
/// </summary>
public sealed record AssignableOffice : IMessageValues
{
    public required int Id { get; init; }

    /// <summary>Whether the alliance has created the office itself.</summary>
    public required bool IsOwn { get; init; }

    /// <summary>The name of the office: a text key, or the name that the alliance has chosen.</summary>
    [Wide]
    public required string Name { get; init; }

    /// <summary>The member who has the office, empty for none.</summary>
    [Wide]
    public required string Holder { get; init; }
}

/// <summary>The rights of an office.</summary>
public sealed record OfficeRightList : IMessageValues
{
    public required int Office { get; init; }

    /// <summary>The number of rights.</summary>
    public required long Count { get; init; }

    /// <summary>The rights that the office has, as numbers of <see cref="EAllianceRight"/> in text form.</summary>
    [Uncounted]
    public required List<string> Rights { get; init; }
}

/// <summary>An order that switches rights of an office on or off.</summary>
public sealed record ChangeOfficeRights : IMessageValues
{
    public required int Office { get; init; }

    /// <summary>
    /// The rights to switch, as numbers of <see cref="EAllianceRight"/>. The office gains those that it lacks, and
    /// loses those that it has. The server skips rights that the player can't switch.
    /// </summary>
    public required List<int> Rights { get; init; }
}

/// <summary>The order to pass an office from one member to another.</summary>
public sealed record ReplaceOfficeHolder : IMessageValues
{
    [Wide]
    public required string Holder { get; init; }

    [Wide]
    public required string NewHolder { get; init; }
    public required int Office { get; init; }
}

/// <summary>The answer to a player who creates an office.</summary>
public sealed record OfficeCreated : IMessageValues
{
    public required bool IsDone { get; init; }

    /// <summary>The id of the new office, 0 if it wasn't created.</summary>
    public required int Office { get; init; }

    [Wide]
    public required string Name { get; init; }
}

/// <summary>The answer to a player who abolishes an office.</summary>
public sealed record OfficeAbolished : IMessageValues
{
    public required bool IsDone { get; init; }

    /// <summary>The office's id.</summary>
    public required int Office { get; init; }
}

/// <summary>The handover of the leadership: when it began, and who will lead the alliance.</summary>
public sealed record LeadershipHandover : IMessageValues
{
    /// <summary>The setting with the length of a handover, in seconds.</summary>
    public const string LengthSetting = "DemiseTime";

    /// <summary>The time at which the handover began, in seconds since 1970; 0 if there is none.</summary>
    public required long StartedAt { get; init; }

    /// <summary>The next leader, empty for none.</summary>
    [Wide]
    public required string Heir { get; init; }
}

// ---------- nations

/// <summary>The conditions for founding a nation.</summary>
public sealed record NationConditionList : IMessageValues
{
    [Uncounted]
    public required List<NationCondition> Conditions { get; init; }
}

/// <summary>A condition for founding a nation, and whether it is met.</summary>
public sealed record NationCondition : IMessageValues
{
    public required NationNeed Need { get; init; }
    public required bool IsMet { get; init; }
}

/// <summary>How far the nation is on its way to the next rank.</summary>
public sealed record NationProgress : IMessageValues
{
    /// <summary>The number of famous cities that the alliance holds.</summary>
    public required int FamousCities { get; init; }

    /// <summary>
    /// How often the alliance has beaten others. An alliance is beaten when it loses a rank or its last famous city to
    /// another one.
    /// </summary>
    public required int Beaten { get; init; }

    /// <summary>
    /// How often the alliance has beaten others of each rank, as texts. The first number is for alliances that are no
    /// nation.
    /// </summary>
    [Uncounted(NationRanks.Overlord)]
    public required List<string> BeatenOfRank { get; init; }

    /// <summary>
    /// Whether no other alliance holds more famous cities. Only alliances whose leaders come from the same region are
    /// compared.
    /// </summary>
    public required bool IsFirst { get; init; }

    /// <summary>Whether the era has come that the next rank needs.</summary>
    public required bool HasEra { get; init; }

    /// <summary>The number of famous cities whose level is high enough for the next rank.</summary>
    public required int GreatCities { get; init; }
}

/// <summary>The colour of a nation.</summary>
public sealed record NationColour : IMessageValues
{
    [Wide]
    public required string Nation { get; init; }

    /// <summary>The id of the colour.</summary>
    public required int Colour { get; init; }
}

/// <summary>The colours that nations have, or that are reserved for alliances about to become a nation.</summary>
public sealed record NationColourList : IMessageValues
{
    public required List<NationColour> Colours { get; init; }
}

/// <summary>A colour that was chosen for a nation, or the choice of the player that was refused.</summary>
public sealed record NationColourChosen : IMessageValues
{
    /// <summary>
    /// Whether the nation has the colour now, or will have it once it is founded. False if the player's choice was
    /// refused.
    /// </summary>
    public required bool IsAccepted { get; init; }

    public required NationColour Colour { get; init; }
}

/// <summary>The provinces of all nations.</summary>
public sealed record NationProvinceList : IMessageValues
{
    public required List<NationProvince> Provinces { get; init; }
}

/// <summary>A province whose famous city a nation holds.</summary>
public sealed record NationProvince : IMessageValues
{
    public required int Province { get; init; }

    /// <summary>The id of the nation's colour.</summary>
    public required int Colour { get; init; }

    [Wide]
    public required string Nation { get; init; }
}

/// <summary>The goods of the nation's shop.</summary>
public sealed record NationShopGoods : IMessageValues
{
    /// <summary>The number of purchases that each player can make a day, 0 if there are no goods.</summary>
    public required int PurchasesOfDay { get; init; }

    /// <summary>The number of famous cities that the alliance holds.</summary>
    public required int FamousCities { get; init; }

    /// <summary>The time at which the player joined the alliance, in seconds since 1970; 0 for none.</summary>
    public required long JoinedAt { get; init; }

    public required List<NationShopGood> Goods { get; init; }
}

/// <summary>An offer of the nation's shop, and how much of it is left.</summary>
public sealed record NationShopGood : IMessageValues
{
    /// <summary>The id of the award that the buyer gets.</summary>
    public required int Award { get; init; }

    /// <summary>How many of the offer are left in stock.</summary>
    public required int Left { get; init; }

    /// <summary>The stock before the first purchase.</summary>
    public required int Most { get; init; }
}

/// <summary>An alliance that is no longer a nation, or has lost the colour that it reserved.</summary>
public sealed record EndedNation : IMessageValues
{
    [Wide]
    public required string Alliance { get; init; }

    public int Unused { get; init; }
}

// ---------- gifts, war

/// <summary>The gifts that members' purchases have brought to the alliance, latest first.</summary>
public sealed record AllianceGiftList : IMessageValues
{
    public required List<AllianceGift> Gifts { get; init; }
}

/// <summary>A gift to the alliance, from which each member can take a portion.</summary>
public sealed record AllianceGift : IMessageValues
{
    /// <summary>The time at which the alliance received the gift, in seconds since 1970.</summary>
    public required long Time { get; init; }

    public required string Id { get; init; }

    [Wide]
    public required string Sender { get; init; }

    /// <summary>Not in use, but part of the message, whose format is fixed.</summary>
    public int Unused { get; init; }

    /// <summary>The number of members who have already taken a portion.</summary>
    public required int PortionsTaken { get; init; }
    public required int Portions { get; init; }

    /// <summary>Whether the player has already taken a portion.</summary>
    public required bool HasTaken { get; init; }
}

/// <summary>The answer to a player who wants a portion of a gift.</summary>
public sealed record AllianceGiftTaken : IMessageValues
{
    public required bool IsDone { get; init; }
    public required string Id { get; init; }
    public required int PortionsTaken { get; init; }

    /// <summary>The number of portions of the gift, or 0 if the gift no longer exists.</summary>
    public required int Portions { get; init; }

    /// <summary>Whether the player has taken a portion, now or before.</summary>
    public required bool HasTaken { get; init; }
}

/// <summary>How many treasure hunts the alliance has had, and how many alliance orders it has left.</summary>
public sealed record TreasureHuntCounts : IMessageValues
{
    // The number of hunts today, and this week.
    public required int Today { get; init; }
    public required int Week { get; init; }

    /// <summary>How much the alliance has of the currency "alliance orders".</summary>
    public required int Orders { get; init; }
}

/// <summary>The numbers that decide whether the alliance can have a treasure hunt.</summary>
public sealed record TreasureHuntState : IMessageValues
{
    /// <summary>The number of famous cities that the alliance holds.</summary>
    public required int FamousCities { get; init; }

    /// <summary>Not in use: famous cities on land that was added to the map later.</summary>
    public int FamousCitiesOfNewLand { get; init; }

    public required int Today { get; init; }
    public required int MostPerDay { get; init; }
    public required int Week { get; init; }
    public required int MostPerWeek { get; init; }

    /// <summary>How much the alliance has of the currency "alliance orders".</summary>
    public required int Orders { get; init; }
}

/// <summary>
/// The gifts of the alliance that a client asks for. The server ignores these values, and sends the latest ones.
/// </summary>
public sealed record AskAllianceGifts : IMessageValues
{
    // The indexes of the first and the last gift.
    public required int First { get; init; }
    public required int Last { get; init; }
}
