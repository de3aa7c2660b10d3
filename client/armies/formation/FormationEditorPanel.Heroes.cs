namespace Ordovan.GameLogic.UI;

// Choosing heroes: the player drags them from the strip to the army's hero slots, from one slot to another, and back.
public abstract partial class FormationEditorPanel
{
    [Child("UI/ShowPanel/FormationArmy")]
    TweenRectTransPosition mFormationArmy = null!;

    [Child("UI/ShowPanel/FormationArmy/Mask")]
    CButton mMask = null!;

    [Child("UI/ShowPanel/FormationArmy/Layout/{0}", From = 1, To = ArmyRules.MaxHeroes)]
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

    FormationGeneralInfoShow[] mFormationGeneralInfo = [];
    HeroFilterSubPanel mHavingGeneralHeroFilterSubPanel = null!;
    List<General> mListGeneral = [];

    /// <summary>A copy of the army's leader. For a new army, the hero whom the player has chosen to lead it.</summary>
    protected General? myGeneral { get; private set; }

    protected List<General> mySubordinates { get; } = [];

    /// <summary>Whether the army exists. Otherwise the player is choosing the leader of a new one.</summary>
    bool ArmyExists
    {
        get;
        set
        {
            field = value;
            mCreatPanel.SetActive(!value);
            mShowPanel.SetActive(value);
        }
    } = true;

    void StartHeroes()
    {
        mGeneralScroll.SetCellClass<FormationLoopScrollItem>();
        mGeneralScroll.SetDragLogic<ScrollDragCardLogic>();
        mFormationGeneralInfo = [.. mSlots.Select(static (slot, i) => new FormationGeneralInfoShow(slot, i + 1))];
        foreach (var slot in mFormationGeneralInfo)
        {
            slot.InitDrag(mGeneralScroll);
            slot.On<DropHandler?, General?>(DROPADDGENERAL, OnDrop);
            slot.On<int, General?>(DROPSCROLL, OnBack);
            slot.logic.On(GeneralCardDragLogic.LOCKED_DRAG, OnEmptyPlace);
            slot.On(CLICKGENERAL_FORMATION, () =>
            {
                if (!CanAdd || slot.Position == ArmyRules.Leader || slot.Hero is null)
                    OnEmptyPlace();
            });
            slot.On<General>(SHOW_HERO_INFO, hero => Raise(SHOW_HERO_INFO, hero, Members.ToList()));
        }
        mHavingGeneralHeroFilterSubPanel = new(mFilterBar, Deep);
        mHavingGeneralHeroFilterSubPanel.On(HeroFilterSubPanel.ON_CLICK_FILTER, () =>
            RefreshGeneralList(fromTheStart: true)
        );
        mGeneralStrip.Enabled = false;
        mFormationArmy.Enabled = false;
        mGoto.Clicked.Add(SetGridPosUp);
        mHide.Clicked.Add(SetGridPosDown);
        mMask.Clicked.Add(() =>
        {
            if (API.DataService.Running<GuideDataService>()?.HasGuide() != true)
                SetGridPosDown();
        });
        Subscriptions.Listen<General>(EventDefine.OnClickGeneral, hero => Raise(SHOW_HERO_INFO, hero, mListGeneral));
    }

    void EndHeroes()
    {
        foreach (var slot in mFormationGeneralInfo)
            slot.OnDestroy();
        API.CommonUI.PushHeroItem(mHeroItemCreat);
        mGeneralScroll.ClearCells();
        mHavingGeneralHeroFilterSubPanel.OnDestroy();
    }

    /// <summary>The army's heroes, or none for a new army.</summary>
    IEnumerable<General> Members =>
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
            ClearLeader();
    }

    /// <summary>Shows the heroes in the strip at the bottom, available ones first.</summary>
    /// <param name="fromTheStart">Whether to scroll back to the first hero.</param>
    public void ShowGeneralAll(List<General> heroes, bool fromTheStart = true)
    {
        mListGeneral =
        [
            .. heroes
                .Order(Comparer<General>.Create(HeroManager.Instance.SortHeroByHealth))
                .OrderBy(static hero => GeneralInfoService.GetDutyText(hero) is not null),
        ];
        var scrollPosition = mGeneralScroll.Box.AnchoredPosition.X;
        mGeneralScroll.SetObjectsToFill(mListGeneral);
        mGeneralScroll.RefreshCells();
        mGeneralScroll.ResetPos(fromTheStart ? CHorizontalCardLayoutGroup.Start : scrollPosition);
        mNobody.SetActive(mListGeneral.Count == 0);
    }

    /// <summary>Shows the new values of a hero in the army and in the strip.</summary>
    public void UpdateGeneralAllItem(General hero)
    {
        if (Members.Any(other => other.strUID == hero.strUID) && hero.strArmyID == mStrArmyID)
        {
            if (hero.strUID == myGeneral?.strUID)
                myGeneral = hero.Clone();
            else
                mySubordinates[mySubordinates.FindIndex(other => other.strUID == hero.strUID)] = hero.Clone();
            ShowGeneralInfo();
            UpdateArmyInfo();
        }
        else if (HasUnsaved && hero.strUID == myGeneral?.strUID)
            UpdateNewLeader(hero);
        var index = mListGeneral.FindIndex(other => other.strUID == hero.strUID);
        if (index < 0)
            return;
        // Available heroes come first, so sort the strip again if this hero has become available or unavailable.
        var wasAvailable = GeneralInfoService.GetDutyText(mListGeneral[index]) is null;
        var isAvailable = GeneralInfoService.GetDutyText(hero) is null;
        mListGeneral[index] = hero;
        if (wasAvailable != isAvailable)
            RefreshGeneralList();
        else
            mGeneralScroll.FreshSingleItem(hero, index);
    }

    protected void SetGridPosUp() => OpenHeroStrip(isOpen: true);

    void SetGridPosDown() => OpenHeroStrip(isOpen: false);

    /// <summary>Opens or closes the strip of heroes.</summary>
    void OpenHeroStrip(bool isOpen)
    {
        mMask.Owner.SetActive(isOpen && ArmyExists);
        mHide.Owner.SetActive(isOpen && ArmyExists);
        mGeneralStrip.Play(isOpen);
        mFormationArmy.Play(isOpen);
        foreach (var slot in mFormationGeneralInfo)
            slot.CanDrag(isOpen);
    }

    // ---------- updates from the server

    /// <summary>Lets the player choose the leader of a new army.</summary>
    public void ShowNewArmy()
    {
        ClearHeroes();
        ArmyExists = false;
        mTitle.text = "";
        ClearLeader();
        SetGridPosUp();
    }

    /// <summary>Shows the heroes of an army.</summary>
    /// <param name="home">The kind of place where the army lives.</param>
    public void ShowArmyGeneral(int formation, List<General> heroes, ARMY_POS home)
    {
        ClearHeroes();
        if (!ArmyExists)
        {
            ArmyExists = true;
            SetGridPosDown();
        }
        ShowHome(home);
        myGeneral = heroes.Find(static hero => hero.nArmyIndex == ArmyRules.Leader);
        mySubordinates.AddRange(heroes.Where(static hero => hero.nArmyIndex != ArmyRules.Leader));
        mCurFormation = GetFormationByFormationId(formation);
        ShowFormationInfo();
        ShowGeneralInfo();
        UpdateArmyInfo();
    }

    /// <summary>Handles that the shown army no longer exists, for example because its city was lost.</summary>
    public void OnArmyGone()
    {
        if (ArmyExists)
            OnDisbanded();
    }

    /// <summary>Removes heroes that have left the army.</summary>
    public void ChangeGeneral(List<string> uids)
    {
        if (myGeneral is { } leader && ArmyExists && uids.Contains(leader.strUID))
            OnDisbanded();
        else if (mySubordinates.RemoveAll(hero => uids.Contains(hero.strUID)) > 0)
        {
            ShowGeneralInfo();
            UpdateArmyInfo();
        }
    }

    /// <summary>Shows an empty army after the current one has lost its leader or no longer exists.</summary>
    protected virtual void OnDisbanded() => ShowNewArmy();

    void ClearHeroes()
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
                slot.Position == ArmyRules.Leader
                    ? myGeneral
                    : mySubordinates.Find(hero => hero.nArmyIndex == slot.Position);
            if (hero is null)
                slot.ClearGeneral();
            else
                slot.SetHeroItem(hero);
            mMidFormationShow.SetGeneral(hero, slot.Position - 1);
        }
    }

    // ---------- dragging

    protected virtual void OnEmptyPlace() => SetGridPosUp();

    /// <summary>Adds a hero who was dropped on the army. A hero who was dropped elsewhere leaves it.</summary>
    void OnDrop(DropHandler? target, General? hero)
    {
        if (target is null || hero is null)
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

        static bool IsInside(Transform? child, Transform parent)
        {
            for (; child is not null; child = child.Parent)
                if (child == parent)
                    return true;
            return false;
        }
    }

    /// <summary>Removes a hero who was dropped on the strip.</summary>
    void OnBack(int position, General? hero)
    {
        API.Sound.PlayUIAudio("ButtonClick");
        if (hero is not null)
            Remove(hero);
    }

    /// <summary>Removes a hero from the army, or from the leader's place while the army doesn't exist yet.</summary>
    void Remove(General hero)
    {
        if (!ArmyExists)
            ClearLeader();
        else if (hero.strUID == myGeneral?.strUID)
            Remove(ArmyRules.Leader);
        else if (mySubordinates.Find(other => other.strUID == hero.strUID) is { } member)
            Remove(member.nArmyIndex);
    }

    /// <summary>
    /// Removes the hero at this position from the army. If it is the leader, asks whether to disband the army.
    /// </summary>
    protected void Remove(int position)
    {
        if (position == ArmyRules.Leader)
            AskToDisband();
        else
            SendRemove(mStrArmyID, position);
    }

    protected virtual void AskToDisband() => ConfirmDisband();

    protected void ConfirmDisband()
    {
        var army = mStrArmyID;
        SingleRequest.Ask(
            "UIFormation_Dissolve",
            API.Text.GetUIString("UIFormationMsg18"), // "Disband this army? Its soldiers return to the reserves, and…"
            () => (mStrArmyID, myGeneral?.strUID),
            () => SendRemove(army, ArmyRules.Leader)
        );
    }

    protected void SendRemove(string army, int position) =>
        Raise(
            CHANGE_GENERAL,
            new RemoveHero
            {
                City = mStrCityID,
                Army = army,
                Position = position,
            }
        );

    /// <summary>Raises <see cref="ADD_GENERAL"/> to put a hero at a position of the army.</summary>
    protected void SendAddGeneral(int position, General hero) =>
        Raise(
            ADD_GENERAL,
            new AddHero
            {
                City = mStrCityID,
                Army = mStrArmyID,
                Position = position,
                Hero = hero.strUID,
                Formation = position == ArmyRules.Leader ? mCurFormation?.ID ?? 0 : null,
            }
        );
}
