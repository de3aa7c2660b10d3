/*
 * Derives the red point's value and number from the forced collection's state, on changes of two
 * player properties and when a waiting timer ends.
 */
namespace Ordovan.GameLogic.RedPoint;

/// <summary>A forced collection can be had: it counts 2 when that is free, 1 when only silver brings one.</summary>
public sealed class ForceResRedPoint() : BaseRedPoint(RedPointType.RED_TYPE_FORCERES)
{
    const string Due = "ForceResRedPoint";

    public override void Init()
    {
        Subscriptions.Follow(RolePropertyManager.ForceCollectCount, Changed, now: true);
        Subscriptions.Follow(RolePropertyManager.NextForceCollectTime, Changed);
    }

    public override void Destroy()
    {
        Helper.Timer?.DestroyTimer(Due);
        base.Destroy();
    }

    void Changed() => Reckon(null);

    void Reckon(VarStore? varStore)
    {
        // Drops the timer of an earlier state; only Hurried starts another.
        Helper.Timer.DestroyTimer(Due);
        var state = ForceCollect.State;
        // Hurried also gets 1 here, although Value is then false.
        RedNum = state switch { ForceCollectState.Over => 0, ForceCollectState.Free => 2, _ => 1 };
        Value = state is ForceCollectState.Free or ForceCollectState.Paid;
        // If the next time is 1000 and the server's is 940, Reckon runs again after 61 seconds.
        if (state == ForceCollectState.Hurried) Helper.Timer.CreateNormalTimer(Due, API.Role.GetNextForceCollectTime - GameTime.GetServerTimestamp + 1, Reckon);
    }
}
