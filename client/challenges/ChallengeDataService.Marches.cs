using static Common.ChallengeType;

namespace Ordovan.GameLogic.Service;

// The armies on their way to or from a challenge, which the player sees marching through the city.
public sealed partial class ChallengeDataService
{
    /// <summary>
    /// Shows the armies that are on their way to or from a challenge, after the player has entered the city.
    /// </summary>
    public void ShowMarches()
    {
        foreach (var row in Tables.Get<DChallengeConfSer>()?.GetList ?? [])
        {
            if (row.CityType != mCityType || GetChallengeMarchData(row.ChallengeType) is not { } march)
                continue;
            var isOnTheWay =
                march is { ChallengeStartTime: > 0, PlayerArmyUID.Length: > 0 }
                && march.ChallengeState is ChallengeState.CHALLENGE_MARCH or ChallengeState.CHALLENGE_RETURN;
            if (isOnTheWay && City is { } city && GetCityOfArmy(march.PlayerArmyUID) == city.CityUID)
                city.SceneHelper.UpdateChallengeArmy(row.LineID, march);
        }
    }

    /// <summary>
    /// Returns which army the player has sent to a challenge and what it is doing, or null if the challenge has no
    /// data.
    /// </summary>
    public ChallengeMarchData? GetChallengeMarchData(ChallengeType challenge)
    {
        ArmyChallengeData? army = challenge switch
        {
            CHALLENGE_FORMATION_RANK => GetRankChallengeData(challenge),
            CHALLENGE_FORMATION_NEW => GetNewFormationChallengeData(challenge),
            _ => null,
        };
        if (army is not null)
            return new(challenge, army.ChallengeState, army.ChallengeStartTime, army.PlayerArmyUID);
        return GetChallengeData(challenge) is { } state
            ? new(challenge, state.ChallengeState, state.ChallengeStartTime, state.PlayerArmyUID)
            : null;
    }

    /// <summary>Updates the army on its way to a challenge, if the player is in its city.</summary>
    /// <param name="update">Called with the number of the army's path through the city.</param>
    void OnChallengeMsg(ChallengeMarch march, Action<ScenePathingHelper, int, ChallengeMarchData?> update)
    {
        var kind = march.Challenge;
        if (City is { } city && city.CityUID == march.City && GetChallengeConfInfo(kind) is { } row)
            update(city.SceneHelper, row.LineID, GetChallengeMarchData(kind));
    }

    void RemoveChallengeNpc()
    {
        foreach (var row in City is null ? [] : Tables.Get<DChallengeConfSer>()?.GetList ?? [])
            if (row.CityType == mCityType)
                City!.SceneHelper.RemoveChallengeArmy(row.LineID);
    }
}
