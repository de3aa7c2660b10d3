namespace Ordovan.GameLogic.UI;

/// <summary>What land does for those who hold it, in words.</summary>
public static class LandGain
{
    public static string Of(ResourcesblockInfo land)
    {
        if (land.Output > 0) return API.Text.GetUIString("UIRedeploy19", land.Output);
        // Newer worlds know more to do with the cards that it brings.
        var newer = API.UITools.BeAllianceUnlockRes(land) && API.Role.WorldType >= WorldTypes.PromotesSoldiers ? $"-{WorldTypes.PromotesSoldiers}" : "";
        return API.Text.GetUIString(land.OccupyDesc + newer, API.Text.GetNameString(land.OccupyCard));
    }
}
