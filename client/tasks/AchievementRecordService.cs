namespace Ordovan.GameLogic.Service;

/// <summary>How far the player is with each achievement.</summary>
public sealed class AchievementRecordService : BaseService
{
    readonly AchievementRecord mAchievementRecord = new();
    bool told;

    public IReadOnlyList<AchievementData> AchievementDatas => mAchievementRecord.Data;

    /// <summary>The first time that it is set, it calls on the red point to look.</summary>
    public bool RedPoint
    {
        get => told;
        set
        {
            if (told || !value) return;
            told = true;
            API.Event.Send(EventDefine.OnAchievementUpdate);
        }
    }

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
        Keep(mAchievementRecord, (_, _, row, _) => API.Event.Send(EventDefine.OnAchievementUpdate, row is null ? null : VarStores.Of(row)));
        return true;
    }

    /// <summary>Whether a reward waits.</summary>
    public bool GetAchievementAward() => mAchievementRecord.Data.Exists(static row => row.eState == AchievementState.ACHIEVEMENT_STATE_DONE);
}
