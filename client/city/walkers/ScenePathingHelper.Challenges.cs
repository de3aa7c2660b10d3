namespace Ordovan.Logic.InnerCity;

// The people who lead to the challenges. They are in the city from the first day, and tell the player what is still
// missing.
public sealed partial class ScenePathingHelper
{
    public void CreatChallengeNpc()
    {
        if (API.DataService.Get<ChallengeDataService>() is not { } challenges)
            return;
        var disabledTypes = API
            .Text.GetGameConfigString("DisableChallengeType")
            .Split(';')
            .Select(type => Tolerant.Int(type))
            .ToHashSet();
        foreach (var row in Tables.Get<DChallengeConfSer>()?.GetList ?? [])
            if (row.CityType == CityType)
                CreatNpcObject(
                    row.NpcID,
                    VarStores.Of(new OfferedChallenge(row, disabledTypes.Contains(row.ChallengeType)))
                );
        challenges.QueryChallenge();
    }
}
