namespace Ordovan.GameLogic.Service;

/// <summary>The player's progress with each achievement.</summary>
public sealed class AchievementRecordService : BaseService
{
    readonly AchievementRecord mAchievementRecord = new();

    public IReadOnlyList<AchievementData> AchievementDatas => mAchievementRecord.Data;

    protected override void OnStart(VarStore? varStore)
    {
        Keep(mAchievementRecord, (_, _, row, _) =>
            API.Event.Send(EventDefine.OnAchievementUpdate, row is null ? null : VarStores.Of(row))
        );
    }

    /// <summary>Returns whether the player can collect the reward of any achievement.</summary>
    public bool GetAchievementAward() =>
        mAchievementRecord.Data.Exists(static row => row.eState == AchievementState.ACHIEVEMENT_STATE_DONE);
}
