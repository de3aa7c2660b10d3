namespace Ordovan.GameLogic.UI;

// Creating an army: the player drags a hero to the leader's place and chooses a formation.
public abstract partial class FormationEditorPanel
{
    [Child("UI/CreatPanel/General/dragImage/Item")]
    DragHandler mCreatPlace = null!;

    [Child("UI/CreatPanel/General/dragImage/Item/Card")]
    SceneObject mCreatCard = null!;

    [Child("UI/CreatPanel/General/txtTips")]
    SceneObject mCreatTip = null!;

    [Child("UI/CreatPanel/GeneralInfo")]
    SceneObject mCreatInfo = null!;

    [Child("UI/CreatPanel/GeneralInfo/CreatBtn")]
    CButton mCreat = null!;

    [Child("UI/CreatPanel/GeneralInfo/textGeneralName")]
    CText mLeaderName = null!;

    [Child("UI/CreatPanel/GeneralInfo/FormationGrid")]
    LoopScrollRect mFormationGrid = null!;

    [Child("UI/CreatPanel/GeneralInfo/FormationShow")]
    SceneObject mCreatShowPlace = null!;

    [Child("UI/CreatPanel/GeneralInfo/ArmySpeed/txtSpeed")]
    CText mCreatSpeed = null!;

    [Child("UI/CreatPanel/GeneralInfo/FormationInfo")]
    SceneObject mCreatTexts = null!;

    GeneralCardDragLogic mCreatLogic = null!;
    HeroItem? mHeroItemCreat;
    FormationShow mFormationShow_Create = null!;

    /// <summary>The formations that the new leader knows.</summary>
    List<DFormationInfo> knownFormations = [];

    /// <summary>Whether the player has chosen a leader but not created the army yet.</summary>
    public override bool HasUnsaved => !ArmyExists && myGeneral is not null;

    void StartNewArmy()
    {
        mCreatLogic = new(mGeneralScroll.PrefabPool, mGeneralScroll);
        mCreatPlace.Logic = mCreatLogic;
        mCreatLogic.On<DropHandler?, General?>(GeneralCardDragLogic.DROP_GENERAL, OnDrop);
        mCreatLogic.On<int, General?>(GeneralCardDragLogic.DROP_SCROLLL, OnBack);
        mFormationShow_Create = GetFormationShow(mCreatShowPlace);
        mFormationGrid.SetCellClass<CreatArmyLoopScrollItem>();
        mFormationGrid.On<DFormationInfo>(CreatArmyLoopScrollItem.FormationPanel_ChooseFormation, ChooseFormation);
        mCreat.Clicked.Add(CreatArmy);
    }

    /// <summary>Makes a hero the leader of the new army. The player then chooses a formation.</summary>
    void AddGeneral(General hero)
    {
        if (GeneralInfoService.GetDutyText(hero) is not null)
        {
            API.CommonUI.ShowSystemText(API.Text.GetSysString(HeroDuties.Busy));
            return;
        }
        myGeneral = hero.Clone();
        mCreatLogic.general = myGeneral;
        mHeroItemCreat ??= API.CommonUI.PopHeroItem(mCreatCard.Transform);
        mHeroItemCreat?.SetData(hero, showPhotoByGained: true);
        ShowLeader(isChosen: true);
        ShowFormationDesc(hero);
    }

    /// <summary>
    /// Shows an empty army slot of another city. A leader that the player has already chosen stays chosen.
    /// </summary>
    protected void ShowEmptyArmy(string uid)
    {
        var leader = HasUnsaved ? myGeneral : null;
        var formation = mCurFormation;
        ShowArmy(uid);
        if (leader is null || ArmyExists)
            return;
        RestoreLeader(leader, formation);
    }

    /// <summary>Shows the chosen leader again, with the formation that the player had chosen.</summary>
    void RestoreLeader(General leader, DFormationInfo? formation)
    {
        AddGeneral(leader);
        if (formation is not null && knownFormations.Contains(formation))
            ChooseFormation(formation);
    }

    /// <summary>Updates the chosen leader, or resets the choice if the hero has got another duty meanwhile.</summary>
    void UpdateNewLeader(General hero)
    {
        // The hero has just become the leader of this army. The server sends the army in a moment.
        if (hero.strArmyID.Length > 0 && hero.strArmyID == mStrArmyID)
            return;
        if (GeneralInfoService.GetDutyText(hero) is null)
            RestoreLeader(hero, mCurFormation);
        else
            ClearLeader();
    }

    void ClearLeader()
    {
        myGeneral = null;
        mCreatLogic.general = null;
        ShowLeader(isChosen: false);
    }

    /// <summary>Shows the leader and the formations of a new army, or asks the player to choose a leader.</summary>
    protected virtual void ShowLeader(bool isChosen)
    {
        // "No hero in this army yet"
        ShowState(API.Text.GetUIString(isChosen ? "Army_RaiseNow" : "UIFormation9"), isReady: false);
        mHeroItemCreat?.Owner.SetActive(isChosen);
        mCreatTip.SetActive(!isChosen);
        mCreatInfo.SetActive(isChosen);
    }

    // ---------- formation

    void ShowFormationDesc(General leader)
    {
        mLeaderName.text = API.Text.GetNameString(leader.strID);
        knownFormations = GetFormationByFormationId(leader);
        mFormationGrid.SetObjectsToFill(knownFormations);
        if (knownFormations.Count > 0)
            ChooseFormation(knownFormations[0]);
    }

    void ChooseFormation(DFormationInfo formation)
    {
        mCurFormation = formation;
        mFormationGrid.SelectedIndex = knownFormations.IndexOf(formation);
        mFormationGrid.RefillCells();
        mFormationShow_Create.ShowFormationInfo(formation);
        mFormationShow_Create.SetGeneral(myGeneral, 0);
        ShowDescription(mCreatTexts, formation);
        // The leader is still alone in the new army, so the leader's soldiers determine its speed.
        var soldiers = Tables.Get<SoldierSubTypeLvSerializer>()?.GetSoldierInfoByType(myGeneral?.nSoldierLvType ?? 0);
        mCreatSpeed.text = Wording.Decimal(ArmyRules.Speed(soldiers?.SubSpeed ?? 0, API.Role.ArmyPace));
    }

    void CreatArmy()
    {
        if (myGeneral is not { } leader)
            return;
        if (mStrArmyID.Length == 0)
            API.CommonUI.ShowSystemText(API.Text.GetSysString(ArmyRules.TooManyArmies));
        else
            SingleRequest.Send(mCreat.Owner, () => ArmyExists, () => SendAddGeneral(ArmyRules.Leader, leader));
    }
}
