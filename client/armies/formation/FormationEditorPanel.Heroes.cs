namespace Ordovan.GameLogic.UI;

// Choosing heroes: the player drags them from the strip into the army, from slot to slot, and back to the strip.
public abstract partial class FormationEditorPanel
{
    [Child("UI/ShowPanel/FormationArmy")]
    TweenRectTransPosition mFormationArmy = null!;

    [Child("UI/ShowPanel/FormationArmy/Mask")]
    CButton mMask = null!;

    [Child("UI/ShowPanel/FormationArmy/Layout/{0}", From = 1, To = 5)]
    SceneObject[] mSlots = null!;

    [Child("UI/GeneralScrollView")]
    TweenRectTransPosition mGeneralStrip = null!;

    [Child("UI/GeneralScrollView/ViewPort/Content")]
    CHorizontalCardLayoutGroup mGeneralScroll = null!;

    [Child("UI/GeneralScrollView/Toggles")]
    SceneObject mFilterBar = null!;

    [Child("UI/GeneralScrollView/None")]
    SceneObject mNobody = null!;

    [Child("UI/GeneralScrollView/btnHide")]
    CButton mHide = null!;

    [Child("UI/CreatPanel/General/dragImage/Item")]
    DragHandler mCreatPlace = null!;

    [Child("UI/CreatPanel/General/dragImage/Item/Card")]
    SceneObject mCreatCard = null!;

    [Child("UI/CreatPanel/General/txtTips")]
    SceneObject mCreatTip = null!;

    FormationGeneralInfoShow[] mFormationGeneralInfo = [];
    HeroFilterSubPanel mHavingGeneralHeroFilterSubPanel = null!;
    GeneralCardDragLogic mCreatLogic = null!;
    HeroItem? mHeroItemCreat;
    List<General> mListGeneral = [];

    /// <summary>A copy of the army's leader, or of the hero who is to lead a new army.</summary>
    protected General? myGeneral { get; private set; }
    protected List<General> mySubordinates { get; } = [];

    /// <summary>Whether the strip of heroes is open, so that the player can drag them into the army.</summary>
    bool bGridPosUp;

    /// <summary>Whether the army exists. Otherwise the player is choosing the leader of a new one.</summary>
    bool ArmyExists => mShowPanel.ActiveSelf;

    void StartHeroes()
    {
        mGeneralScroll.SetCellClass<FormationLoopScrollItem>();
        mGeneralScroll.SetDragLogic<ScrollDragCardLogic>();
        mFormationGeneralInfo = [.. mSlots.Select(static (slot, i) => new FormationGeneralInfoShow(slot, i + 1))];
        foreach (var slot in mFormationGeneralInfo)
        {
            slot.InitDrag(mGeneralScroll);
            slot.On(DROPADDGENERAL, OnDrop);
            slot.On(DROPSCROLL, OnBack);
            slot.On(CLICKGENERAL_FORMATION, _ =>
            {
                if (!CanAdd || slot.Position == Leader || slot.Hero is null)
                    OnEmptyPlace();
            });
            slot.On(SHOW_HERO_INFO, data =>
                Raise(SHOW_HERO_INFO, data.GetObject(0), 0, new List<General>([.. Standing]))
            );
        }
        mCreatPlace.Logic = mCreatLogic = new(mGeneralScroll.PrefabPool, mGeneralScroll);
        mCreatLogic.On(GeneralCardDragLogic.DROP_GENERAL, OnDrop);
        mCreatLogic.On(GeneralCardDragLogic.DROP_SCROLLL, OnBack);
        mHavingGeneralHeroFilterSubPanel = new(mFilterBar, Deep);
        mHavingGeneralHeroFilterSubPanel.On(HeroFilterSubPanel.ON_CLICK_FILTER, () =>
            RefreshGeneralList(fromTheStart: true)
        );
        (mGeneralStrip.Enabled, mFormationArmy.Enabled) = (false, false);
        mGoto.Clicked.Add(SetGridPosUp);
        mHide.Clicked.Add(SetGridPosDown);
        mMask.Clicked.Add(() =>
        {
            if (API.DataService.Running<GuideDataService>()?.HasGuide() != true)
                SetGridPosDown();
        });
        Subscriptions.Listen(EventDefine.OnClickGeneral, e =>
            Raise(SHOW_HERO_INFO, e.data?.GetObject(0), 0, mListGeneral)
        );
    }

    void EndHeroes()
    {
        foreach (var slot in mFormationGeneralInfo)
            slot.OnDestroy();
        API.CommonUI.PushHeroItem(mHeroItemCreat);
        mGeneralScroll.ClearCells();
        mHavingGeneralHeroFilterSubPanel.OnDestroy();
    }

    IEnumerable<General> Standing =>
        myGeneral is { } leader && ArmyExists ? mySubordinates.Prepend(leader) : mySubordinates;

    // ---------- strip of heroes

    /// <summary>Refreshes the strip with the heroes that match the filter.</summary>
    public void RefreshGeneralList(bool fromTheStart = false)
    {
        if (Heroes?.GetHerosByFilter(mHavingGeneralHeroFilterSubPanel.GetFilter()) is { } heroes)
            ShowGeneralAll(heroes, fromTheStart);
        // Reset the choice if the new army's leader no longer exists. An empty list doesn't count: after a reconnect
        // the heroes arrive late.
        if (
            HasUnsaved
            && Heroes is { GeneralDictionary.Count: > 0 }
            && Heroes.GetGeneralByUID(myGeneral?.strUID) is null
        )
            ForgetLeader();
    }

    public void ShowGeneralAll(List<General> heroes, bool fromTheStart = true)
    {
        // Available heroes come first.
        mListGeneral =
        [
            .. heroes
                .Order(Comparer<General>.Create(HeroManager.Instance.SortHeroByHealth))
                .OrderBy(static hero => GeneralInfoService.HeldBy(hero) is not null),
        ];
        var at = mGeneralScroll.Box.AnchoredPosition.X;
        mGeneralScroll.SetObjectsToFill(mListGeneral);
        mGeneralScroll.RefreshCells();
        mGeneralScroll.ResetPos(fromTheStart ? -1 : at);
        mNobody.SetActive(mListGeneral.Count == 0);
    }

    /// <summary>Shows the new values of a hero in the army and in the strip.</summary>
    public void UpdateGeneralAllItem(General hero)
    {
        if (Standing.Any(one => one.strUID == hero.strUID) && hero.strArmyID == mStrArmyID)
        {
            if (hero.strUID == myGeneral?.strUID)
                myGeneral = hero.Clone();
            else
                mySubordinates[mySubordinates.FindIndex(one => one.strUID == hero.strUID)] = hero.Clone();
            ShowGeneralInfo();
            UpdateArmyInfo();
        }
        else if (HasUnsaved && hero.strUID == myGeneral?.strUID)
            UpdateNewLeader(hero);
        if (mListGeneral.FindIndex(one => one.strUID == hero.strUID) is not (>= 0 and var place))
            return;
        // Available heroes come first, so sort the strip again if this hero has become available or unavailable.
        var moved = GeneralInfoService.HeldBy(mListGeneral[place]) is null != GeneralInfoService.HeldBy(hero) is null;
        mListGeneral[place] = hero;
        if (moved)
            RefreshGeneralList();
        else
            mGeneralScroll.FreshSingleItem(hero, place);
    }

    protected void SetGridPosUp() => SetGridPos(up: true);

    void SetGridPosDown() => SetGridPos(up: false);

    void SetGridPos(bool up)
    {
        bGridPosUp = up;
        mMask.Owner.SetActive(up && ArmyExists);
        mHide.Owner.SetActive(up && ArmyExists);
        mGeneralStrip.Play(up);
        mFormationArmy.Play(up);
        foreach (var slot in mFormationGeneralInfo)
            slot.CanDrag(up);
    }

    // ---------- updates from the server

    /// <param name="place">The kind of place where the army is based.</param>
    public void ShowArmyGeneral(int formation, List<General>? heroes, int place)
    {
        var stood = ArmyExists;
        ForgetHeroes();
        mCreatPanel.SetActive(heroes is not { Count: > 0 });
        mShowPanel.SetActive(!mCreatPanel.ActiveSelf);
        if (heroes is not { Count: > 0 })
        {
            mTitle.text = "";
            ForgetLeader();
            SetGridPosUp();
            return;
        }
        if (!stood)
            SetGridPosDown();
        ShowPlace(place);
        myGeneral = heroes.Find(static hero => hero.nArmyIndex == Leader);
        mySubordinates.AddRange(heroes.Where(static hero => hero.nArmyIndex != Leader));
        mCurFormation = GetFormationByFormationId(formation);
        ShowFormationInfo();
        ShowGeneralInfo();
        UpdateArmyInfo();
    }

    /// <summary>
    /// Handles an army that is gone without an answer to a request: after a lost connection, or because its city was
    /// lost.
    /// </summary>
    public void OnArmyGone()
    {
        if (ArmyExists)
            OnDissolved();
    }

    /// <summary>Removes heroes that have left the army.</summary>
    public void ChangeGeneral(List<string> uids)
    {
        if (myGeneral is { } leader && ArmyExists && uids.Contains(leader.strUID))
            OnDissolved();
        else if (mySubordinates.RemoveAll(hero => uids.Contains(hero.strUID)) > 0)
        {
            ShowGeneralInfo();
            UpdateArmyInfo();
        }
    }

    /// <summary>Shows the army as empty after it has lost its leader.</summary>
    protected virtual void OnDissolved() => ShowArmyGeneral(0, null, 0);

    void ForgetHeroes()
    {
        myGeneral = null;
        mySubordinates.Clear();
        foreach (var slot in mFormationGeneralInfo)
            slot.ClearGeneral();
    }

    void ShowGeneralInfo()
    {
        foreach (var slot in mFormationGeneralInfo)
        {
            var hero =
                slot.Position == Leader ? myGeneral : mySubordinates.Find(hero => hero.nArmyIndex == slot.Position);
            if (hero is null)
                slot.ClearGeneral();
            else
                slot.SetHeroItem(hero);
            mMidFormationShow.SetGeneral(hero, slot.Position - 1);
        }
    }

    // ---------- dragging

    protected virtual void OnEmptyPlace() => SetGridPosUp();

    void OnDrop(VarStore data)
    {
        if (data.GetObject(0) is not DropHandler target || data.GetObject(1) is not General hero)
            return;
        API.Sound.PlayUIAudio("ButtonClick");
        var slot = Array.FindIndex(mSlots, slot => IsInside(target.Transform, slot.Transform));
        if (slot >= 0)
        {
            SendAddGeneral(slot + 1, hero);
            // Close the strip during the tutorial, because it covers the button that is explained next.
            if (API.DataService.Running<GuideDataService>()?.HasGuide() == true)
                SetGridPosDown();
        }
        else if (target.Logic == mCreatLogic)
            AddGeneral(hero);
        else
            Remove(hero);

        static bool IsInside(Transform? at, Transform place)
        {
            for (; at is not null; at = at.Parent)
                if (at == place)
                    return true;
            return false;
        }
    }

    void OnBack(VarStore data)
    {
        API.Sound.PlayUIAudio("ButtonClick");
        if (data.GetObject(1) is General hero)
            Remove(hero);
    }

    void Remove(General hero)
    {
        if (!ArmyExists)
            ForgetLeader();
        else if (hero.strUID == myGeneral?.strUID)
            Remove(Leader);
        else if (mySubordinates.Find(one => one.strUID == hero.strUID) is { } here)
            Remove(here.nArmyIndex);
    }

    protected void Remove(int position)
    {
        if (position == Leader)
            AskToDissolve();
        else
            SendRemove(mStrArmyID, position);
    }

    protected virtual void AskToDissolve() => ConfirmDissolve();

    protected void ConfirmDissolve()
    {
        var army = mStrArmyID;
        Spending.Ask(
            API.Text.GetUIString("UIFormationMsg18"),
            () => (mStrArmyID, myGeneral?.strUID),
            () => SendRemove(army, Leader)
        );
    }

    protected void SendRemove(string army, int position) => Raise(CHANGE_GENERAL, mStrCityID, army, position);

    protected void SendAddGeneral(int position, General hero) =>
        Raise(ADD_GENERAL, mStrArmyID, position, hero.strUID, mCurFormation?.ID ?? 0, mStrCityID);

    // ---------- a new army

    /// <summary>Whether the player has chosen a leader but not created the army yet.</summary>
    public override bool HasUnsaved => !ArmyExists && myGeneral is not null;

    /// <summary>Makes a hero the leader of the new army. The player then chooses a formation.</summary>
    void AddGeneral(General hero)
    {
        if (GeneralInfoService.HeldBy(hero) is not null)
        {
            API.CommonUI.ShowSystemText(API.Text.GetSysString("aj_hero_busy2"));
            return;
        }
        myGeneral = mCreatLogic.general = hero.Clone();
        mHeroItemCreat ??= API.CommonUI.PopHeroItem(mCreatCard.Transform);
        mHeroItemCreat?.SetData(hero, true);
        ShowLeader(true);
        ShowFormationDesc(hero);
    }

    /// <summary>
    /// Shows an empty army in another place. A leader that the player has already chosen stays chosen.
    /// </summary>
    protected void ShowEmptyArmy(string uid)
    {
        var leader = HasUnsaved ? myGeneral : null;
        var formation = mCurFormation;
        ShowArmy(uid);
        if (leader is null || ArmyExists)
            return;
        AddGeneral(leader, formation);
    }

    /// <param name="formation">The formation that the player had chosen before; null for none.</param>
    void AddGeneral(General leader, DFormationInfo? formation)
    {
        AddGeneral(leader);
        if (formation is not null && known.Contains(formation))
            Choose(formation);
    }

    /// <summary>Updates the chosen leader, or resets the choice if the hero has got another duty meanwhile.</summary>
    void UpdateNewLeader(General hero)
    {
        // The hero has just become the leader of this army. The server sends the army in a moment.
        if (hero.strArmyID.Length > 0 && hero.strArmyID == mStrArmyID)
            return;
        if (GeneralInfoService.HeldBy(hero) is null)
            AddGeneral(hero, mCurFormation);
        else
            ForgetLeader();
    }

    void ForgetLeader()
    {
        myGeneral = mCreatLogic.general = null;
        ShowLeader(false);
    }

    protected virtual void ShowLeader(bool chosen)
    {
        ShowState(API.Text.GetUIString(chosen ? "Army_RaiseNow" : "UIFormation9"), ready: false);
        mHeroItemCreat?.Owner.SetActive(chosen);
        mCreatTip.SetActive(!chosen);
        mCreatInfo.SetActive(chosen);
    }

    void CreatArmy()
    {
        if (myGeneral is not { } leader)
            return;
        if (mStrArmyID.Length == 0)
            API.CommonUI.ShowSystemText(API.Text.GetSysString("CreateArmyMaxCount"));
        else
            Spending.Send(mCreat.Owner, () => ArmyExists, () => SendAddGeneral(Leader, leader));
    }
}
