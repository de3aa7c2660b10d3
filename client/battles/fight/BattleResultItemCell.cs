namespace Ordovan.GameLogic.UI;

/// <summary>A hero's gain in experience, and the hero's soldiers before and after the battle.</summary>
/// <param name="AddExp">The experience that the hero gained.</param>
public sealed partial record BattleResultItemCellData(string HeadIcon, int AddExp, int SoldiersLeft, int SoldiersBefore)
{
    /// <summary>The level that the hero reached in this battle, or 0 if the level hasn't changed.</summary>
    public int NewLevel { get; init; }
}

/// <summary>A hero after a battle.</summary>
public sealed partial class BattleResultItemCell : ScrollCellBase
{
    public const int Width = 128;

    static readonly Color beatenColor = new(0.4f, 0.4f, 0.42f);

    [Child("ExpSlider")]
    Slider soldiersBar = null!;

    [Child("ExpSlider/SliderText")]
    CText soldiersText = null!;

    [Child("imgExp")]
    SceneObject mExpRoot = null!;

    [Child("imgExp/txtNum")]
    CText mExpNum = null!;

    [Child("LevelUp")]
    SceneObject mLevelUp = null!;

    [Child("LevelUp/Level")]
    CText mLevel = null!;

    [Child("Head/HeadBg/Head")]
    CPhotoImage mPhotoImage = null!;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not BattleResultItemCellData hero)
            return;
        mPhotoImage.SetTexture(API.UITools.GetHeroPath(hero.HeadIcon));
        mPhotoImage.Color = hero is { SoldiersLeft: 0, SoldiersBefore: > 0 } ? beatenColor : Colors.White;
        soldiersBar.Value = hero.SoldiersBefore == 0 ? 0 : Math.Min(1, hero.SoldiersLeft / (float)hero.SoldiersBefore);
        soldiersText.text = $"{Wording.FullAmount(hero.SoldiersLeft)}/{Wording.FullAmount(hero.SoldiersBefore)}";
        mExpRoot.SetActive(hero.AddExp != 0);
        mExpNum.text = $"+{Wording.FullAmount(hero.AddExp)}";
        mLevelUp.SetActive(hero.NewLevel > 0);
        mLevel.text = hero.NewLevel.ToString(System.Globalization.CultureInfo.InvariantCulture);
    }
}
