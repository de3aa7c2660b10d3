namespace Ordovan.GameLogic.UI;

/// <summary>The texts about what land does for its holder.</summary>
public static class LandGain
{
    public static string GetText(ResourcesblockInfo land)
    {
        if (land.Output > 0)
            return API.Text.GetUIString("UIRedeploy19", land.Output);
        // In worlds where soldiers can be promoted, another text describes the uses of the cards from this land.
        var textSuffix =
            API.UITools.BeAllianceUnlockRes(land) && API.Role.WorldType >= WorldTypes.PromotesSoldiers
                ? $"-{WorldTypes.PromotesSoldiers}"
                : "";
        return API.Text.GetUIString(land.OccupyDesc + textSuffix, HeroManager.GetName(land.OccupyCard));
    }
}
