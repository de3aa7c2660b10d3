/*
 * Gives the window's row flat properties that read through to Attacker and Defender, and turns a
 * relation into coloured text.
 */
namespace Ordovan.GameLogic.Service;

// Members that nothing calls yet.
public sealed partial class AliBattleData
{
    public string attackName => Attacker.Player;
    public string attackAlli => Attacker.Alliance;
    /// <summary>
    /// The alliance is passed too because an office's name depends on the rank only in the player's
    /// own alliance.
    /// </summary>
    public string attackJobPosition => ParsePosName(Attacker.Office, Attacker.Alliance);
    public int attackCityType => Attacker.PlaceKind;
    public int attackHeadID => Attacker.Portrait;
    public string defenseName => Defender.Player;
    public string defenseAlli => Defender.Alliance;
    public string defenseJobPosition => ParsePosName(Defender.Office, Defender.Alliance);
    public int defenseCityType => Defender.PlaceKind;
    public string defenseStartName => Defender.PlaceName;
    public int defenseHeadID => Defender.Portrait;

    /// <summary>
    /// A relation without its own arm, such as none or a number that the enum lacks, reads as an
    /// enemy in red. For a vassal, the text of AllianceDiplomacy012 is inserted into the text of
    /// StaticsFontColorGreen.
    /// </summary>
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
