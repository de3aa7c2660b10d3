namespace Ordovan.GameLogic.Service;

/// <summary>
/// The relation of the player's alliance to another one. The numbers are the same as in <see cref="eGuideRelation"/>.
/// </summary>
public enum AliBaRelationType
{
    /// <summary>The other alliance is the player's own.</summary>
    GUILD_RELATION_SELF = -1,

    /// <summary>The alliances have no relation.</summary>
    GUILD_RELATION_NULL = 0,
    GUILD_RELATION_FRIEND = 1,
    GUILD_RELATION_ENEMY = 2,

    /// <summary>The other alliance is a vassal.</summary>
    GUILD_RELATION_AFFILIATED = 3,

    /// <summary>The other alliance is the liege.</summary>
    GUILD_RELATION_GET_AFFILIATE = 4,
    GUILD_RELATION_MAX = 5,
}

// Members that nothing calls yet.
public sealed partial class AliBattleData
{
    /// <summary>Whether the player's alliance attacks or defends.</summary>
    public GUID_WAR_CAMP attackSide => ownSide;
    public AliBaRelationType relationType => (AliBaRelationType)battle.Relation;
    public string attackName => Attacker.Player;
    public string attackAlli => Attacker.Alliance;
    public string attackJobPosition => ParsePosName(Attacker.Office, Attacker.Alliance);
    public int attackCityType => (int)Attacker.PlaceKind;
    public string attackStartName => Attacker.PlaceName;
    public int attackHeadID => Attacker.Portrait;
    public string defenseName => Defender.Player;
    public string defenseAlli => Defender.Alliance;
    public string defenseJobPosition => ParsePosName(Defender.Office, Defender.Alliance);
    public int defenseCityType => (int)Defender.PlaceKind;
    public string defenseStartName => Defender.PlaceName;
    public int defenseHeadID => Defender.Portrait;

    public string GetRelationStr(AliBaRelationType type)
    {
        var (colour, text) = type switch
        {
            AliBaRelationType.GUILD_RELATION_SELF or AliBaRelationType.GUILD_RELATION_FRIEND => (
                "Green",
                "AllianceDiplomacy010" // "Friend"
            ),
            AliBaRelationType.GUILD_RELATION_AFFILIATED => ("Green", "AllianceDiplomacy012"), // "Vassal"
            // "Liege"
            AliBaRelationType.GUILD_RELATION_GET_AFFILIATE => ("Green", "AllianceDiplomacy013"),
            _ => ("Red", "AllianceDiplomacy011"), // "Enemy"
        };
        return API.Text.GetUIString("StaticsFontColor" + colour, API.Text.GetUIString(text));
    }
}
