namespace Ordovan.GameLogic.UI;

/// <summary>
/// An estate of the player, or one that they are about to build: the effects and conditions of its next level, and the
/// buttons that start or stop the work.
/// </summary>
[Layout("PersonalBuildUPanel")]
public sealed partial class PersonalBuildUPanel() : BuildingWorkPanel(PlayerNames.LongestEstate), IFollowsPurse
{
    /// <summary>Raised when the player starts or cancels work on an estate, with the order to send.</summary>
    public const int CLICK_UPGRADE = 1001;

    /// <summary>Raised when the player builds a new estate, with the <see cref="BuildEstate"/>.</summary>
    public const int CLICK_BUILDINGPEROSNAL = 1003;

    [Child("Left/imgDesTitle/EffectScroll")]
    LoopVerticalScrollRect mCurrentEffects = null!;

    bool isNew;
    int mPosX;
    int mPosY;
    DPersonalBuildInfo? mBuildInfo;

    /// <summary>The player's building, or null for a new one.</summary>
    PersonalBuildRecordData? building;

    protected override bool IsNew => isNew;
    protected override string KindName => mBuildInfo!.Name;
    protected override long WorkEnd => building?.WorkEnd ?? 0;

    bool IsBeingPulledDown => building is { lAbandonTime: > 0 };

    /// <summary>The building's level, 0 until it is finished.</summary>
    int mBuildLevel => building?.BuildLevel ?? 0;

    DPersonalBuildInfo.LvInfo? mCurrentLvInfo => mBuildInfo?.GetLvInfo(mBuildLevel);
    DPersonalBuildInfo.LvInfo? mNextLvInfo => mBuildInfo?.GetNextLevel(mBuildLevel);

    public override void OnStart()
    {
        base.OnStart();
        mCurrentEffects.SetCellClass<BuildEffectCell>();
        mUpgradeBtn.Clicked.Add(OnClickUpgradeHandler);
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        if (varStore?.Get<PersonalBuildUPanelSvr.Arguments>() is not { } arguments)
            return;
        isNew = arguments.IsNew;
        (mPosX, mPosY) = arguments.Place;
        mBuildInfo = Tables.Get<DPersonalBuildInfoSer>()?.GetBuildConfig((int)arguments.Kind);
        Refresh();
    }

    public void Refresh()
    {
        if (mBuildInfo is null)
            return;
        building = API.DataService.Running<PersonalBuildDataService>()?.GetPersonalData(mPosX, mPosY);
        ShowTitles(mBuildLevel);
        ShowDesc();
        mMaxLevel.Owner.SetActive(IsMaxLevel());
        mCanLevel.SetActive(!IsMaxLevel());
        if (mNextLvInfo is not { } next)
            return;
        mNextEffects.Fill(GetNextEffects(next).ToList());
        ShowCondScroll(GetConditions(next));
        ShowWork(IsBeingPulledDown ? API.Text.GetUIString(EstateRules.Busy) : MissingText);
    }

    bool IsMaxLevel() => mNextLvInfo is null;

    void ShowDesc()
    {
        mTitle.text = API.Text.GetUIString(KindName);
        var effects = GetCurrentEffects().ToList();
        mDesc.text = API.Text.GetUIString(mBuildInfo!.BuildingDesc);
        mDesc.Owner.SetActive(effects.Count == 0);
        mCurrentEffects.Owner.SetActive(effects.Count > 0);
        mCurrentEffects.Fill(effects);
        API.UITools.SetRawImage(mIcon, ResourceDefine.EstatesPath, (mCurrentLvInfo ?? mNextLvInfo)?.UITexture);
    }

    // ---------- effects

    /// <summary>Returns what the building does at its current level. Empty for a new building.</summary>
    IEnumerable<BuildLevelUpEffect> GetCurrentEffects()
    {
        if (mCurrentLvInfo is not { } current)
            yield break;
        if (GetBuff(current) is { } buff)
            yield return buff;
        if (current.ResInc > 0)
            yield return new()
            {
                IsBuffDes = true,
                PropName = API.Text.GetUIString(
                    "HeroCardInfoPanel_PropAdd",
                    API.Text.GetUIString("UIResType" + current.ResType),
                    Wording.Hourly(current.ResInc)
                ),
            };
    }

    /// <summary>Returns what the next level changes.</summary>
    IEnumerable<BuildLevelUpEffect> GetNextEffects(DPersonalBuildInfo.LvInfo next)
    {
        yield return new()
        {
            PropName = API.Text.GetUIString("UIFortPanel003"), // "Durability"
            Current = Wording.FullAmount(mCurrentLvInfo?.MaxDur ?? 0),
            Next = Wording.FullAmount(next.MaxDur),
        };
        yield return new()
        {
            PropName = API.Text.GetUIString("UIBuild_Takes"),
            Next = Wording.PreciseDuration(next.UpgradeTime),
        };
        if (GetBuff(next) is { } buff)
            yield return buff;
        if (next.ResInc > 0)
            yield return new()
            {
                PropName = API.Text.GetUIString("UIResType" + next.ResType),
                Current = Wording.Hourly(mCurrentLvInfo?.ResInc ?? 0),
                Next = Wording.Hourly(next.ResInc),
            };
    }

    static BuildLevelUpEffect? GetBuff(DPersonalBuildInfo.LvInfo level) =>
        API.Buff.GetEffectTypeInfo(level.EffectBuff) is { } effect
            ? new() { IsBuffDes = true, PropName = API.Text.GetBuffString(effect.Des) }
            : null;

    // ---------- construction work

    /// <summary>Returns the text that says why work can't start, or null if it can.</summary>
    string? FindObstacle()
    {
        if (IsBeingPulledDown)
            return API.Text.GetUIString(EstateRules.Busy);
        if (mList.Find(static condition => !condition.IsMet) is not { } missing)
            return null;
        return missing.Obstacle ?? API.Text.GetStringPlus(BuildingRules.NeedsResources);
    }

    void OnClickUpgradeHandler()
    {
        if (UpGrading)
            SingleRequest.Ask(
                "UIEstate_Stop",
                API.Text.GetUIString(mBuildLevel > 0 ? "UIEstate_AskStop" : "UIEstate_AskStopBuild"),
                () => WorkEnd,
                () => SendOrder(EstateOrders.CS_PSBUILDING_CANCEL_LEVELUP)
            );
        else if (FindObstacle() is { } obstacle)
            API.CommonUI.ShowSystemText(obstacle);
        else
            SendOrder(EstateOrders.CS_PSBUILDING_LEVEL_UP);

        void SendOrder(EstateOrders order) => Raise(CLICK_UPGRADE, order);
    }

    protected override void OnClickBuildHandler()
    {
        if (mBuildInfo is not { } kind)
            return;
        if (FindObstacle() is { } obstacle)
            API.CommonUI.ShowSystemText(obstacle);
        else if (kind.CanChangeName != TableFlag.Yes)
            Build(kind.Name);
        else
            AskForName();
    }

    protected override void Build(string name) =>
        Raise(
            CLICK_BUILDINGPEROSNAL,
            new BuildEstate
            {
                X = mPosX,
                Y = mPosY,
                Name = name,
                Kind = (CityType)mBuildInfo!.CityType,
            }
        );

    // ---------- not in use

    /// <param name="getCurrent">Whether to return the effects of the current level instead of the next one.</param>
    IEnumerable<BuildLevelUpEffect> GetEffectData(bool getCurrent)
    {
        if (getCurrent)
            return GetCurrentEffects();
        return mNextLvInfo is { } next ? GetNextEffects(next) : [];
    }

    bool bSatisfyConditions(out string strNotice)
    {
        strNotice = FindObstacle() ?? "";
        return strNotice.Length == 0;
    }
}
