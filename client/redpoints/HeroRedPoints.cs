namespace Ordovan.GameLogic.RedPoint;

/// <summary>The tavern has guests for nothing.</summary>
public sealed class PubRedPoint() : BaseRedPoint(RedPointType.RED_TYPE_PUB)
{
    readonly PubCardPackRecord packs = new();

    public override void Init() => Subscriptions.Keep(packs, () => Value = packs.Data.Exists(static pack => pack.nCardState == CardState.CARD_PACK_STATUS_FREE_TIP));
}

/// <summary>An officer has brought something back, or a post waits for one.</summary>
public sealed class AssistRedPoint() : BaseRedPoint(RedPointType.HERO_ASSIST)
{
    readonly HeroOfficerRecord posts = new();

    public override void Init()
    {
        Subscriptions.Keep(posts, Reckon);
        Subscriptions.Listen(EventDefine.GeneralInfoDataView_Change, _ => Reckon());
        Reckon();
    }

    void Reckon()
    {
        var vacant = posts.Data.Exists(static post => post is { IsOpen: 1, HeroPos: 0 })
            && API.DataService.Running<GeneralInfoService>()?.GetGenerals().Exists(static hero => hero is { AssistJob: HeroAssistDef.AssistJobType.AJT_OFFICER, SumState: HeroAssistDef.SumState.SS_NONE }) == true;
        Value = vacant || API.DataService.Running<HeroAssistDataService>()?.NotObtainGift == true;
    }
}

/// <summary>A hero can be made better now.</summary>
public sealed class HeroRedPoint() : BaseRedPoint(RedPointType.RED_TYPE_HERO)
{
    bool due;

    public override void Init()
    {
        foreach (var change in (EventDefine[])[EventDefine.GeneralInfoDataView_Change, EventDefine.MaterialInfoDataView_Change, EventDefine.CapitalRecord_Change, EventDefine.HeroBond_Change])
            Subscriptions.Listen(change, _ => Reckon());
        Reckon();
    }

    /// <summary>Once for all that changes together: it goes through many tables for each hero.</summary>
    void Reckon()
    {
        if (due) return;
        due = true;
        API.NextFrame.Add(1, _ =>
        {
            due = false;
            Value = API.DataService.Running<GeneralInfoService>()?.HeroRedPoint() == true;
        });
    }
}
