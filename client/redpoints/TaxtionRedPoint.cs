/*
 * Works out the red point from the taxes taken, the next tax time and the decrees, again whenever
 * one of them changes or the timer for the next tax runs out.
 */
namespace Ordovan.GameLogic.RedPoint;

/// <summary>A tax can be collected for free now, or, when all of the day are taken, a decree be bought.</summary>
public sealed class TaxtionRedPoint() : BaseRedPoint(RedPointType.RED_TYPE_TAXTION)
{
    const string Due = "TaxtionRedPoint";
    const int Decrees = 3;

    readonly TaxationGetRecord getRecord = new();
    readonly TaxationDecreeRecord taxationDecreeRecord = new();

    public override void Init()
    {
        Subscriptions.Keep(getRecord, Changed);
        Subscriptions.Keep(taxationDecreeRecord, Changed);
        Subscriptions.Follow(RolePropertyManager.NEXTTAXATIONTIME, Changed, now: true);
    }

    public override void Destroy()
    {
        Helper.Timer?.DestroyTimer(Due);
        base.Destroy();
    }

    void Changed() => Reckon(null);

    void Reckon(VarStore? varStore)
    {
        // An earlier run may have left a timer for an outdated tax time.
        Helper.Timer.DestroyTimer(Due);
        var (left, taken) = (API.Role.NextTaxationTime - GameTime.GetServerTimestamp, getRecord.Data.Count);
        var more = taken < Tolerant.Int(API.Text.GetGameConfigString("MaxFreeCount"));
        // The first tax of the day needs no wait. With 600 seconds left after it, this is false,
        // and the timer runs for 601.
        var on = more ? taken == 0 || left <= 0 : taxationDecreeRecord.Data.Count < Decrees;
        if (more && !on) Helper.Timer.CreateNormalTimer(Due, left + 1, Reckon);
        Value = on;
    }
}
