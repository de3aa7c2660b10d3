namespace Ordovan.GameLogic.RedPoint;

/// <summary>Whether the player can send a free letter from the pub to invite guests, and how many.</summary>
public sealed class PubRedPoint() : BaseRedPoint(RedPointType.RED_TYPE_PUB)
{
    readonly PubCardPackRecord packs = new();

    public override void Init() => Keep(packs);

    protected override bool IsOn()
    {
        RedNum = packs.Data.Count(static pack => pack.nCardState == CardState.CARD_PACK_STATUS_FREE_TIP);
        return RedNum > 0;
    }
}

/// <summary>Whether an officer has brought a reward, or the player has an officer for a free post.</summary>
public sealed class HeroAssistRedPoint() : BaseRedPoint(RedPointType.HERO_ASSIST)
{
    public override void Init()
    {
        Keep(new HeroOfficerRecord());
        Listen(EventDefine.GeneralInfoDataView_Change);
    }

    /// <summary>
    /// Returns whether the red point is on, and stores the number of rewards. The advisors' hall shows another icon if
    /// there are any.
    /// </summary>
    protected override bool IsOn()
    {
        if (API.DataService.Running<HeroAssistDataService>() is not { } posts)
            return false;
        RedNum = posts.NotObtainGift;
        return RedNum > 0 || posts.NotAppoint && HasFreeOfficer();
    }

    /// <summary>Returns whether one of the player's heroes can hold a post, and isn't busy.</summary>
    static bool HasFreeOfficer() =>
        API.DataService.Running<GeneralInfoService>()
            ?.GetGenerals()
            .Exists(static hero =>
                hero.AssistJob == HeroAssistDef.AssistJobType.AJT_OFFICER
                && GeneralInfoService.GetDutyText(hero) is null
            ) == true;
}

/// <summary>
/// Whether a hero can be improved. The client finds this out itself, because the game's own server never reports it.
/// </summary>
public sealed class HeroRedPoint()
    : NotifiedRedPoint(RedPointType.RED_TYPE_HERO, S2C_NOTIFY_TYPE.NEW_NOTIFY_TALENT_CHANGE)
{
    public override void Init()
    {
        base.Init();
        Listen(
            EventDefine.GeneralInfoDataView_Change,
            EventDefine.MaterialInfoDataView_Change,
            EventDefine.CapitalRecord_Change,
            EventDefine.HeroBond_Change,
            EventDefine.OnWorldTrendChange
        );
    }

    protected override bool IsOn() => Flag || HeroUpgrades.CanImproveAny();
}

/// <summary>Whether a hero can be trained without silver.</summary>
public sealed class TrainGeneralRedPoint() : BaseRedPoint(RedPointType.RED_TYPE_TRAINGENERAL)
{
    public override void Init()
    {
        Follow(RolePropertyManager.MAINCITYLEVEL, RolePropertyManager.HERO_TRAIN_COUNT);
        Listen(
            EventDefine.GeneralInfoDataView_Change,
            EventDefine.ResourceRecord_Change,
            EventDefine.BuildingRecord_Change
        );
    }

    protected override bool IsOn() => TrainGeneralPanelService.HasFreeTraining;
}
