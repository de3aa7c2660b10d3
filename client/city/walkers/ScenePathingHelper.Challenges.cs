namespace Ordovan.Logic.InnerCity;

// The people who lead to the challenges. They are in the city from the first day. A click on one of them opens the
// challenge, or tells the player what is needed for it.
public sealed partial class ScenePathingHelper
{
    /// <summary>
    /// Adds the people who offer challenges, and shows the armies that are on the way to or from one.
    /// </summary>
    public void CreatChallengeNpc()
    {
        if (API.DataService.Running<ChallengeDataService>() is not { } challenges)
            return;
        var disabledTypes = API
            .Text.GetGameConfigString("DisableChallengeType")
            .Split(';')
            .Select(static type => (ChallengeType)Tolerant.Int(type))
            .ToHashSet();
        foreach (var row in Tables.Get<DChallengeConfSer>()?.GetList ?? [])
            if (row.CityType == CityType)
                CreatNpcObject(
                    row.NpcID,
                    VarStores.Of(new OfferedChallenge(row, disabledTypes.Contains(row.ChallengeType)))
                );
        challenges.ShowMarches();
    }
}
