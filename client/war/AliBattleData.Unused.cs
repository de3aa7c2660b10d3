namespace Ordovan.GameLogic.Service;

// Members that nothing calls yet.
public sealed partial class AliBattleData
{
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
