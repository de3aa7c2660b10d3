namespace Ordovan.GameLogic.UI;

/// <summary>
/// The part for levelling up a hero. The player chooses an item from a list: experience for new levels, or a seal that
/// raises the level cap.
/// </summary>
[Layout("NewHeroCardInfoPanel", "FF/RightHeroInfo/NewHeroUpPanel")]
public sealed class NewHeroUpPanel(SceneObject go) : ISubUI(go, enableFadeIn: true)
{
    static readonly Color usableColor = Colors.White;
    static readonly Color unusableColor = new(0.5f, 0.5f, 0.5f);

    [Child("btnClose")]
    CButton mbtnClose = null!;

    [Child("HeroItemScrollRect")]
    LoopHorizontalScrollRect mHeroItemScrollRect = null!;

    [Child("ItemName")]
    CText mItemName = null!;

    [Child("LevelUp")]
    SceneObject mNewLevelUpSubUIObj = null!;

    [Child("LevelBreach")]
    SceneObject mNewHeroLevelBreachUIObj = null!;

    [Child("Effect_UI_HeroLvlUp")]
    EffectWatcher mEffectWatcher = null!;

    [Child("Effect_UI_HeroExpUp")]
    EffectWatcher mExpEffect = null!;

    NewLevelUpSubUI mNewLevelUpSubUI = null!;
    NewHeroLevelBreachUI mNewHeroLevelBreachUI = null!;
    General? mGeneral;
    List<HeroItemData> mHeroItemData = [];
    string chosenItem = "";

    /// <summary>Whether the player has selected an item that can't be used yet, to read about it.</summary>
    bool isReading;

    public override void OnStart()
    {
        base.OnStart();
        mNewLevelUpSubUI = new(mNewLevelUpSubUIObj);
        mNewHeroLevelBreachUI = new(mNewHeroLevelBreachUIObj);
        mbtnClose.Clicked.Add(Close);
        mHeroItemScrollRect.SetCellClass<NewHeroItemScrollItem>();
        mHeroItemScrollRect.On<int>(NewHeroItemScrollItem.GETBUTTONCLICK, index =>
        {
            if (mHeroItemData.ElementAtOrDefault(index) is { } item)
            {
                chosenItem = item.ItemID;
                isReading = item.Usable == 0;
            }
            SelectItem(index);
        });
    }

    /// <summary>
    /// Whether to leave out the seals that raise the level cap. Only <see cref="HeroLevelUpPanel"/> sets this, which
    /// isn't in use.
    /// </summary>
    public bool HidesSeals { get; init; }

    /// <summary>
    /// Shows a hero. The selected item stays selected until it is used up, and is selected again when the player gets
    /// more of it, for example after a reconnect. When the hero reaches the level cap, the seal is selected instead if
    /// the player can use it.
    /// </summary>
    public void Show(General hero)
    {
        if (mGeneral?.strUID != hero.strUID)
            chosenItem = "";
        else if (mGeneral.nLevel < hero.nLevel || mGeneral.BreachLevel < hero.BreachLevel)
            PlayEffect();
        else if (mGeneral.lExp < hero.lExp)
            mExpEffect.PlayOnce();
        if (mGeneral?.nLevel < hero.nLevel && hero.nLevel == HeroLevelCap.Of(hero))
            chosenItem = "";
        mGeneral = hero;
        mHeroItemData = HeroItemData.GetAll(hero);
        if (HidesSeals)
            mHeroItemData.RemoveAll(static item => item.Experience is null);
        UpdateSelection();
    }

    /// <summary>
    /// Selects the chosen item. If it is used up, the first item that can be used is selected instead, or the first of
    /// all if none can.
    /// </summary>
    void UpdateSelection()
    {
        var chosen = mHeroItemData.FindIndex(item => item.ItemID == chosenItem);
        var canUseChosen = chosen >= 0 && mHeroItemData[chosen].Usable > 0;
        isReading &= chosen >= 0 && !canUseChosen;
        if (canUseChosen || isReading)
        {
            SelectItem(chosen);
            return;
        }
        var usable = mHeroItemData.FindIndex(static item => item.CanRaiseCap || item.Usable > 0);
        // Keep this item selected from now on, but not a seal: once it has raised the cap, the hero needs experience.
        if (chosenItem.Length == 0 && usable >= 0 && !mHeroItemData[usable].CanRaiseCap)
            chosenItem = mHeroItemData[usable].ItemID;
        SelectItem(Math.Max(0, usable));
    }

    void SelectItem(int index)
    {
        if (mGeneral is not { } hero || mHeroItemData.ElementAtOrDefault(index) is not { } item)
            return;
        // For any seal, describe the one that this hero needs.
        var describedItem = item.Experience is null
            ? mHeroItemData.Find(other => other.ItemID == HeroLevelCap.GetSeal(hero)) ?? item
            : item;
        mItemName.text = API.Text.GetNameString(describedItem.ItemID);
        mItemName.Color = describedItem.CanUse() == HeroItemData.UseState.CanUse ? usableColor : unusableColor;
        mHeroItemScrollRect.SelectedIndex = index;
        mHeroItemScrollRect.Fill(mHeroItemData);
        mNewLevelUpSubUI.Active = item.Experience is not null;
        mNewHeroLevelBreachUI.Active = item.Experience is null;
        if (item.Experience is not null)
            mNewLevelUpSubUI.Show(hero, item);
        else
            mNewHeroLevelBreachUI.Show(hero);
    }

    void PlayEffect()
    {
        mEffectWatcher.PlayOnce();
        API.Sound.PlayUIAudio("UI_HeroLvlUp");
    }

    public override void OnDestroy()
    {
        mNewLevelUpSubUI.OnDestroy();
        mNewHeroLevelBreachUI.OnDestroy();
        base.OnDestroy();
    }
}
