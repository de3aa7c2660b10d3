namespace Ordovan.Logic.InnerCity;

/// <summary>Those who lead to the challenges. Each stands there from the first day, and says himself what is missing.</summary>
public sealed partial class ScenePathingHelper
{
    public void CreatChallengeNpc()
    {
        if (API.DataService.Get<ChallengeDataService>() is not { } challenges) return;
        var disabled = API.Text.GetGameConfigString("DisableChallengeType").Split(';').Select(type => Tolerant.Int(type)).ToHashSet();
        foreach (var row in API.Serial.GetXmlSerializer<DChallengeConfSer>()?.GetList ?? [])
            if (row.CityType == CityType) CreatNpcObject(row.NpcID, VarStores.Of(row, disabled.Contains(row.ChallengeType)));
        challenges.QueryChallenge();
    }
}
