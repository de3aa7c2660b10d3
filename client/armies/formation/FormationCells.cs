namespace Ordovan.GameLogic.UI;

/// <summary>
/// A hero in the strip of the army editor or of the training window, with stamina and the reason why the hero is
/// unavailable.
/// </summary>
[Layout("FormationLoopScrollItem")]
public sealed class FormationLoopScrollItem : ScrollCellBase
{
    /// <summary>Not in use: the event for a click on the hero.</summary>
    public const int FormationLoopScrollItem_OnClick = 2001;

    [Child("HeroItem")]
    SceneObject heroParent = null!;

    [Child("SliderPhyPower")]
    SceneObject staminaBar = null!;

    HeroItem? mHeroItem;
    PhyPowerItem mPhyPowerItem = null!;

    /// <summary>
    /// Shows a hero on any copy of this layout, such as the card that follows the pointer during a drag.
    /// </summary>
    internal static void Show(SceneObject copy, General? hero)
    {
        var cell = copy.Get<FormationLoopScrollItem>();
        if (cell is null)
        {
            cell = copy.Add<FormationLoopScrollItem>();
            cell.Init();
        }
        cell.SetData(hero);
    }

    public override void Init()
    {
        base.Init();
        mPhyPowerItem = staminaBar.Get<PhyPowerItem>() ?? staminaBar.Add<PhyPowerItem>();
        mPhyPowerItem.Init();
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not General hero)
            return;
        mHeroItem ??= API.CommonUI.PopHeroItem(heroParent.Transform);
        mHeroItem?.Init(OnClickGeneral);
        mHeroItem?.SetData(hero, showPhotoByGained: true);
        mPhyPowerItem.SetData((int)hero.nStamina, hero.nMaxStamina);
        var (state, until) = GeneralInfoService.GetUnavailableReason(hero);
        mHeroItem?.SetTextGeneralState(state);
        mHeroItem?.SetTime(until - GameTime.GetServerTimestamp, whenOver: () => SetData(m_data));
        mHeroItem?.SetGray(state.Length > 0);
    }

    public override void Destroy()
    {
        API.CommonUI.PushHeroItem(mHeroItem);
        mHeroItem = null;
        base.Destroy();
    }

    void OnClickGeneral()
    {
        if (m_data is General hero)
            API.Event.Send(EventDefine.OnClickGeneral, VarStores.Of(hero));
    }
}

/// <summary>A row with a formation that the new army's leader knows.</summary>
[Layout("CreatArmyLoopScrollItem")]
public sealed class CreatArmyLoopScrollItem : ScrollCellBase
{
    /// <summary>Raised when the player clicks the formation, with its <see cref="DFormationInfo"/>.</summary>
    public const int FormationPanel_ChooseFormation = 2001;

    [Child("name")]
    CText lblName = null!;

    [Child("btn")]
    CButton btnChoose = null!;

    [Child("imgSelected")]
    SceneObject mSelected = null!;

    public override void Init()
    {
        base.Init();
        btnChoose.Clicked.Add(() => Raise(FormationPanel_ChooseFormation, m_data));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not DFormationInfo formation)
            return;
        lblName.text = API.Text.GetUIString(formation.Name);
        mSelected.SetActive(Selected);
    }
}
