namespace Ordovan.GameLogic.UI;

/// <summary>The row of one hero, with the number of soldiers to recruit.</summary>
public sealed class RecruitItem
{
    [Child(".")]
    SceneObject HasGeneralPart = null!;

    [Child("HeroItemSmall")]
    SceneObject mHeroPlace = null!;

    [Child("SoldierType")]
    CImage mSoldierType2 = null!;

    [Child("Name")]
    CText mName = null!;

    [Child("txtTroops")]
    CText mCurrentLab = null!;

    [Child("Reach")]
    Slider mReach = null!;

    [Child("Amount")]
    SceneObject mAmountPlace = null!;

    readonly AmountChooser mAmount;
    HeroItem? mHeroItem;

    public General? mGeneral { get; private set; }

    /// <summary>The hero's position in the army, starting with 1.</summary>
    public int Position { get; }

    /// <param name="changed">Called with this row when the number of soldiers changes.</param>
    public RecruitItem(SceneObject root, Action<RecruitItem> changed)
    {
        Position = root.Transform.IndexInParent + 1;
        Layouts.Bind(this, root);
        mAmount = new(mAmountPlace, () => changed(this));
        ShowGeneral(null);
    }

    public int Count
    {
        get => mGeneral is null ? 0 : mAmount.Amount;
        set => mAmount.Amount = value;
    }
    int MissingSoldiers => mGeneral is { } hero ? Math.Max(0, hero.nMaxSoldiers - hero.nCurSoldiers) : 0;

    /// <summary>Whether the hero has room for more soldiers of this kind.</summary>
    public bool NeedsSoldiers(int kind) => mGeneral?.nSoldier == kind && MissingSoldiers > 0;

    /// <returns>Whether it is the same hero as before, with the same number of soldiers.</returns>
    public bool ShowGeneral(General? hero)
    {
        var isUnchanged =
            hero?.strUID == mGeneral?.strUID
            && hero?.nCurSoldiers == mGeneral?.nCurSoldiers
            && hero?.nMaxSoldiers == mGeneral?.nMaxSoldiers;
        var count = Count;
        mGeneral = hero;
        HasGeneralPart.SetActive(hero is not null);
        mAmount.SetRange(0, Math.Max(1, MissingSoldiers), isUnchanged ? count : 0);
        if (hero is null)
            return isUnchanged;
        mHeroItem ??= API.CommonUI.PopHeroItem(mHeroPlace.Transform);
        mHeroItem?.SetData(hero, showPhotoByGained: true);
        mHeroItem?.HideLevelAndName();
        mName.text = Wording.Level(API.Text.GetNameString(hero.strID), hero.nLevel);
        mSoldierType2.ChangeSprite(Squads.PictureOf(hero));
        return isUnchanged;
    }

    /// <param name="max">The largest number that can be chosen at the moment.</param>
    public void ShowCount(int max)
    {
        if (mGeneral is not { } hero)
            return;
        mCurrentLab.text =
            $"{Wording.FullAmount(hero.nCurSoldiers)}(+{Wording.FullAmount(Count)})/{Wording.FullAmount(hero.nMaxSoldiers)}";
        mReach.Value = MissingSoldiers > 0 ? max / (float)MissingSoldiers : 0;
    }

    public void OnDestroy() => API.CommonUI.PushHeroItem(mHeroItem);
}
