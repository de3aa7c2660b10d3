namespace Ordovan.GameLogic.UI;

/// <summary>A hero's gain in experience, and the hero's soldiers before and after the battle.</summary>
/// <param name="CurExp">The number of soldiers that the hero has left.</param>
/// <param name="MaxExp">The number of soldiers that the hero had before the battle.</param>
public sealed record BattleResultItemCellData(string HeadIcon, int AddExp, int CurExp, int MaxExp)
{
    /// <summary>The level that the hero reached in this battle, or 0 if the level hasn't changed.</summary>
    public int NewLevel { get; init; }
}

/// <summary>A hero after a battle.</summary>
public sealed class BattleResultItemCell : ScrollCellBase
{
    public const int Width = 128;

    static readonly Color beatenColor = new(0.4f, 0.4f, 0.42f);

    [Child("ExpSlider")]
    Slider ExpSlider = null!;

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
        mPhotoImage.Color = hero is { CurExp: 0, MaxExp: > 0 } ? beatenColor : new(1, 1, 1);
        ExpSlider.Value = hero.MaxExp == 0 ? 0 : Math.Min(1, hero.CurExp / (float)hero.MaxExp);
        soldiersText.text = $"{Wording.FullAmount(hero.CurExp)}/{Wording.FullAmount(hero.MaxExp)}";
        mExpRoot.SetActive(hero.AddExp != 0);
        mExpNum.text = $"+{Wording.FullAmount(hero.AddExp)}";
        mLevelUp.SetActive(hero.NewLevel > 0);
        mLevel.text = hero.NewLevel.ToString(System.Globalization.CultureInfo.InvariantCulture);
    }
}
