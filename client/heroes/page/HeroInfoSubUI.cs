/*
 * Shows one hero at a time and lets the player open the panel for levelling up in the same place.
 * OnStart links the buttons once; Show then stores the hero in mGeneral and fills each section
 * from it. Click handlers read mGeneral when they run, so they act on the hero of the latest Show.
 * Most actions leave as raised events, while equipment and levelling up are opened directly.
 * SwitchParts keeps the normal content and the level-up panel from being visible together.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>
/// The part of the hero's page with level, stamina, soldiers and skill. The items for levelling up replace it while
/// they are open.
/// </summary>
[Layout("NewHeroCardInfoPanel", "FF/RightHeroInfo")]
public sealed partial class HeroInfoSubUI(SceneObject go, int deep) : ISubUI(go, deep)
{
    /// <summary>Raised when the items for levelling up are opened or closed.</summary>
    public const int LevelUpToggled = 1010;

    [Child("Info")]
    SceneObject mInfo = null!;

    [Child("Info/MainInfo/Level/LevelTxt")]
    CText mLevel = null!;

    [Child("Info/MainInfo/Level/SliderLevel")]
    Slider mExp = null!;

    [Child("Info/MainInfo/Level/SliderLevel/SliderText")]
    CText mExpText = null!;

    [Child("Info/MainInfo/Level/ExpBtn")]
    CButton mBtnGrow = null!;

    [Child("Info/MainInfo/Legend")]
    CText mStory = null!;

    [Child("Info/MainInfo/Stamina")]
    SceneObject mStaminaLine = null!;

    [Child("Info/MainInfo/SoldierAmount")]
    SceneObject mTroopsLine = null!;

    [Child("Info/MainInfo/Stamina/SliderStamina")]
    Slider mStamina = null!;

    [Child("Info/MainInfo/Stamina/SliderStamina/SliderText")]
    CText mStaminaText = null!;

    [Child("Info/MainInfo/SoldierAmount/SliderSoldier")]
    Slider mTroops = null!;

    [Child("Info/MainInfo/SoldierAmount/SliderSoldier/SliderText")]
    CText mTroopsText = null!;

    [Child("Info/PropInfo")]
    SceneObject mProps = null!;

    [Child("Info/KBG/skillbg")]
    SceneObject mSkill = null!;

    [Child("Info/KBG/skillbg/skillIcon")]
    CRawImage mSkillIcon = null!;

    /// <summary>
    /// The button and the icon image are two components of the same object, so activating or hiding
    /// that object affects both.
    /// </summary>
    [Child("Info/KBG/skillbg/skillIcon")]
    CButton mBtnSkill = null!;

    [Child("Info/KBG/skillbg/skillIcon/redpoint")]
    SceneObject mSkillRedPoint = null!;

    [Child("Info/KBG/skillbg/skillName")]
    CText mSkillName = null!;

    [Child("Info/KBG/skillbg/skillLv")]
    CText mSkillLevel = null!;

    [Child("Info/KBG/skillbg/Effect")]
    CText mSkillEffect = null!;

    [Child("Info/KBG/Equip")]
    PropItemBase mEquip = null!;

    [Child("Info/KBG/EquipNone")]
    CButton mEquipNone = null!;

    [Child("Info/KBG/EquipNone/Text")]
    CText mEquipNoneText = null!;

    [Child("NewHeroUpPanel")]
    SceneObject mGrowth = null!;

    /// <summary>
    /// Created by the first OpenLevelUp and then reused. It stays null if the player never opens
    /// it, so check IsLevelUpOpen before using it.
    /// </summary>
    NewHeroUpPanel? levelUpPanel;
    General? mGeneral;

    public bool IsLevelUpOpen => levelUpPanel is { Status: StatusEnum.Running };

    public override void OnStart()
    {
        base.OnStart();
        StartSoldiers();
        mBtnGrow.Clicked.Add(OpenLevelUp);
        mBtnSkill.Clicked.Add(() => Raise(NewHeroCardInfoPanel.SKILL_UP, mGeneral));
        RaiseValueOnClick("Attack", HeroPropDetailService.PropDetailType.Atk);
        RaiseValueOnClick("Defend", HeroPropDetailService.PropDetailType.Def);
        RaiseValueOnClick("Develop", HeroPropDetailService.PropDetailType.Develop);
        RaiseValueOnClick("Policy", HeroPropDetailService.PropDetailType.Policy);
        mEquipNone.Clicked.Add(OpenEquipment);
    }

    /// <summary>
    /// The child's name must match an object below mProps that has a button, because a missing one
    /// fails here at the start. The pattern in the handler also rejects null, so clicks before the
    /// first Show and clicks for a hero in the handbook raise nothing.
    /// </summary>
    void RaiseValueOnClick(string child, HeroPropDetailService.PropDetailType value) =>
        mProps
            .Transform.Find(child)!
            .Owner.Get<CButton>()!
            .Clicked.Add(() =>
            {
                if (mGeneral is { InHandBook: false } hero)
                    Raise(NewHeroCardInfoPanel.CLICK_HERO_PROP_ICON, new HeroPropDetailService.Arguments(hero, value));
            });

    /// <summary>Shows the level, stamina, soldiers and skill of a hero.</summary>
    /// <param name="isOwn">Whether the player can improve the hero.</param>
    public void Show(General hero, bool isOwn)
    {
        // Compare with the old mGeneral before it is replaced below. Another hero, another card ID
        // or a change of the hero's own soldiers resets the selection. A refresh of the same hero,
        // for example after a change in stamina, keeps the type that the player was looking at. On
        // the first call the null hero already differs in the first test, so the later ones don't
        // read it.
        if (
            mGeneral?.strUID != hero.strUID
            || mGeneral.strID != hero.strID
            || mGeneral.nSoldierLvType != hero.nSoldierLvType
        )
            mSelSoldier = hero.nSoldierLvType;
        mGeneral = hero;
        mBtnGrow.Owner.SetActive(isOwn);
        ShowBars(hero, isOwn);
        // For heroes that the player doesn't have, show the story in place of stamina and soldiers.
        mStory.Owner.SetActive(!hero.InGeneralData);
        mStory.text = API.Text.GetUIString(hero.strID + "_Desc");
        ShowProps(hero);
        ShowSoldiers(hero);
        ShowSkill(hero);
        ShowEquipment(hero, isOwn);
        mSkillRedPoint.SetActive(isOwn && HeroUpgrades.CanRaiseSkill(hero));
        // An open level-up panel holds the hero of its last Show, so it must get the new object
        // too. It closes for a hero that the player can't improve.
        if (!IsLevelUpOpen)
            return;
        if (isOwn)
            levelUpPanel!.Show(hero);
        else
            levelUpPanel!.Close();
    }

    /// <summary>Shows the hero's level, experience, stamina and number of soldiers.</summary>
    void ShowBars(General hero, bool isOwn)
    {
        mLevel.text = hero.nLevel.ToString();
        Fill(mExp, mExpText, hero.lExp, hero.lMaxExp);
        // This must follow the Fill of the experience bar, because it replaces the text that Fill
        // wrote. The bar itself keeps its ratio. For a hero that isn't the player's own, the cap
        // counts as 0 and the text stays.
        var nextCap = isOwn ? HeroLevelCap.GetNext(hero) : 0;
        if (nextCap > 0)
            mExpText.text = API.Text.GetUIString("UI_BreakthroughLv", nextCap);
        // The cast drops the fraction, so a stamina of 57.9 is shown as 57.
        Fill(mStamina, mStaminaText, (long)hero.nStamina, hero.nMaxStamina);
        Fill(mTroops, mTroopsText, hero.nCurSoldiers, hero.nMaxSoldiers);
        mExp.Owner.SetActive(hero.lMaxExp > 0);
        mStaminaLine.SetActive(hero.nMaxStamina > 0);
        mTroopsLine.SetActive(hero.nMaxSoldiers > 0);
    }

    public override void OnDestroy()
    {
        // The level-up panel may never have been created, but the formation view exists since
        // OnStart. Both are released before the base class ends.
        levelUpPanel?.OnDestroy();
        mSoldierFormaSubUI.OnDestroy();
        base.OnDestroy();
    }

    /// <summary>Opens the items for levelling up.</summary>
    public void OpenLevelUp()
    {
        if (mGeneral is null)
            return;
        // The close event is linked just once, when the panel is created. Linking it on each
        // opening would run SwitchParts several times per closing.
        if (levelUpPanel is null)
        {
            levelUpPanel = new(mGrowth);
            levelUpPanel.On(DispatchEventDefine.UIEVENT_CLOSE, SwitchParts);
        }
        levelUpPanel.Open(null);
        levelUpPanel.Show(mGeneral);
        // This comes after Open, because SwitchParts reads the panel's status to decide whether to
        // hide the normal content.
        SwitchParts();
    }

    /// <summary>Shows either the items for levelling up or the rest of the part.</summary>
    void SwitchParts()
    {
        mInfo.SetActive(!IsLevelUpOpen);
        Raise(LevelUpToggled);
    }

    static void Fill(Slider bar, CText text, long value, long max)
    {
        // The cast makes this a division of fractions: 50 of 200 gives 0.25, where whole numbers
        // would give 0. A maximum of 0 gives an empty bar and no text instead of a division by
        // zero.
        bar.Value = max > 0 ? (float)value / max : 0;
        text.text = max > 0 ? API.Text.GetUIString("HeroCardInfoPanel_Scale", value, max) : "";
    }

    // ---------- values

    void ShowProps(General hero)
    {
        HeroManager.Instance.GetAddProp(hero, out var attack, out var defence, out var develop, out var policy);
        // Without a growth pack the values per level are null, and FormatGrowth receives that
        // null.
        var valuesPerLevel = HeroManager.GetPack(hero.nGrowthAddID);
        ShowValue("Attack", hero.Attack, attack, valuesPerLevel?.AtkAdd);
        ShowValue("Defend", hero.Defense, defence, valuesPerLevel?.DefAdd);
        ShowValue("Develop", hero.Develop, develop, valuesPerLevel?.DevelopAdd);
        ShowValue("Policy", hero.Policy, policy, valuesPerLevel?.PolicyAdd);

        void ShowValue(string row, float value, float bonus, float? perLevel)
        {
            // The layout must have a "Value" and a "Plus" text below each row, such as
            // "Attack/Plus".
            CText FindText(string name) => mProps.Transform.Find($"{row}/{name}")!.Owner.Get<CText>()!;
            FindText("Value").text = HeroManager.FormatWithBonus(value, bonus);
            FindText("Plus").text = HeroManager.FormatGrowth(perLevel);
        }
    }

    // ---------- equipment and skill

    void ShowEquipment(General hero, bool isOwn)
    {
        // Three cases follow: a worn piece shows mEquip, the player's own hero without one shows
        // the empty slot, and another hero shows neither.
        var worn = isOwn ? API.DataService.Running<HeroEquipDataService>()?.GetWornPiece(hero) : null;
        mEquipNone.Owner.SetActive(isOwn && worn is null);
        mEquipNoneText.text = HeroEquipPanelService.GetNoEquipmentText(hero);
        mEquip.Owner.SetActive(worn is not null);
        if (worn is null)
            return;
        mEquip.Init(OpenEquipment);
        mEquip.SetData(worn, amount: 0);
    }

    void OpenEquipment()
    {
        if (mGeneral is { } hero)
            HeroEquipPanelService.OpenFor(hero);
    }

    void ShowSkill(General hero)
    {
        var (skill, level) = HeroManager.GetSkill(hero);
        // A hero without a skill hides the whole block, so its old texts can stay as they are.
        mSkill.SetActive(skill is not null);
        if (skill is null)
            return;
        API.UITools.SetSkillImage(mSkillIcon, skill.TextureName);
        mSkillName.text = API.Text.GetUIString(skill.Name);
        mSkillLevel.text = level.ToString();
        mSkillEffect.text = API.UITools.GetSkillLevelDesc(skill, level);
    }
}
