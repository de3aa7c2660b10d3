/*
 * Fills the profile with the player's values. The setters read them from API.Role, a running data
 * service or a config table, format them and write them to children bound by their path in the
 * layout. OnShow calls the setters in turn, and LordPanelService repeats single ones when a value
 * changes while the window is shown. They need a loaded layout. ShowArmyCount is the exception: it
 * gets its numbers as arguments, stores them and can run earlier.
 */
namespace Ordovan.GameLogic.UI;

// The values in the profile, such as the player's name, title and holdings.
public sealed partial class LordPanel
{
    const float FrameSize = 170;

    [Child("Body/Info/Lord/Head/HeadIcon")]
    CImage mHeadIcon = null!;

    [Child("Body/Info/Lord/HeadFrame")]
    CImage mHeadFrame = null!;

    [Child("Body/Info/Lord/Name")]
    CText mName = null!;

    [Child("Body/Info/Lord/Level")]
    CText mLevel = null!;

    [Child("Body/Info/Lord/LevelSlider")]
    Slider mLevelSlider = null!;

    [Child("Body/Info/Lord/LevelSlider/SliderText")]
    CText mLevelSliderText = null!;

    /// <summary>
    /// The parent of mAlliance, so that hiding it removes the whole entry for a player without an
    /// alliance.
    /// </summary>
    [Child("Body/Info/Lord/Facts/Alliance")]
    SceneObject mAllianceGroup = null!;

    [Child("Body/Info/Lord/Facts/Alliance/Text")]
    CText mAlliance = null!;

    [Child("Body/Info/Lord/Facts/Nobility/Text")]
    CText mNobility = null!;

    [Child("Body/Info/Lord/Facts/Nobility/Up")]
    SceneObject mNobilityUp = null!;

    [Child("Body/Info/Lord/Facts/Region/Title")]
    CText mRegionTitle = null!;

    [Child("Body/Info/Lord/Facts/Region/Text")]
    CText mRegion = null!;

    [Child("Body/Info/Holdings/Prestige/Text")]
    CText mPrestige = null!;

    [Child("Body/Info/Holdings/Territory/Text")]
    CText mTerritory = null!;

    [Child("Body/Info/Holdings/SubCity/Text")]
    CText mSubCity = null!;

    [Child("Body/Info/Holdings/Subsidiary/Text")]
    CText mSubsidiary = null!;

    [Child("Body/Info/Holdings/Contri/Text")]
    CText mContri = null!;

    [Child("Body/Info/Holdings/Exploit/Text")]
    CText mExploit = null!;

    [Child("Body/Info/Holdings/Army/Text")]
    CText mArmy = null!;

    [Child("Body/Info/Holdings/Soldier/Text")]
    CText mSoldier = null!;

    [Child("Body/Info/Holdings/Hero/Text")]
    CText mHero = null!;

    /// <summary>
    /// Joins two amounts with a slash. The first isn't limited to the second, so a player above a
    /// limit sees both numbers as they are.
    /// </summary>
    internal static string FormatPair(long amount, long maximum) =>
        $"{Wording.FullAmount(amount)}/{Wording.FullAmount(maximum)}";

    internal static string FormatNumber(long number) => Wording.FullAmount(number);

    public void SetLevel()
    {
        mLevel.text = FormatNumber(API.Role.Level);
        // GetLevelPercent returns the slider's position and writes the two numbers of its text
        // through ref. Without the table, the slider and both numbers are 0.
        int progress = 0;
        int requiredProgress = 0;
        mLevelSlider.Value = Tables
            .Get<PrestigeLevelSerializer>()
            ?.GetLevelPercent(API.Role.RolePrestige, ref progress, ref requiredProgress)
            ?? 0;
        mLevelSliderText.text = FormatPair(progress, requiredProgress);
    }

    public void SetAllianceText()
    {
        mAllianceGroup.SetActive(API.Role.GuildName.Length > 0);
        mAlliance.text = API.Role.GuildName;
    }

    public void SetNameText() => mName.text = API.Role.Name;

    /// <summary>Shows the player's title, with an arrow if they qualify for a higher rank.</summary>
    public void SetNobilityText()
    {
        if (Tables.Get<NobilityConfSerializer>() is not { } ranks)
            return;
        var role = API.Role;
        // If GetShown returns null, the previous title stays.
        if (ranks.GetShown(role.Nobility, role.HonourNobility, out var title) is not null)
            mNobility.text = API.Text.GetUIString(title);
        // Covers all ranks above the current one, not just the next. With rank 3 and a highest
        // rank of 5, Range(4, 2) gives 4 and 5. At the highest rank the count is 0 and the arrow
        // is hidden. Math.Max is for a rank above the highest, because Range throws on a negative
        // count.
        var higherRanks = Enumerable.Range(role.Nobility + 1, Math.Max(0, NobilityNeeds.HighestRank - role.Nobility));
        mNobilityUp.SetActive(
            higherRanks.Any(rank => ranks.GetNobilityInfoById(rank) is { } next && NobilityPanel.CanHold(next))
        );
    }

    void SetRegionText()
    {
        // Chooses both the title and the text, so that they match: an AncientID of 2 shows the
        // text AncientCountry_2, and 0 shows the name of BornSuperRegion.
        var hasOldNation = API.Role.AncientID > 0;
        // "Home"
        mRegionTitle.text = API.Text.GetUIString(hasOldNation ? "UI_AscriptionCamp" : "UILordPanel038");
        mRegion.text = hasOldNation
            ? API.Text.GetUIString("AncientCountry_" + API.Role.AncientID)
            : API.Text.GetRegionNameByID(API.Role.BornSuperRegion);
    }

    public void SetPrestige()
    {
        mPrestige.text = FormatNumber(API.Role.RolePrestige);
        // The progress to the next level is computed from the prestige, so it would be out of date
        // without this call.
        SetLevel();
    }

    public void SetTerritory() => mTerritory.text = FormatPair(API.Role.GridAmount, API.Role.GridMaxAmount);

    /// <summary>Shows how many further cities the player has, and their limit.</summary>
    public void SetSubCity() =>
        mSubCity.text = FormatPair(
            API.DataService.Running<CityInfoService>()?.SubCityCount ?? 0,
            API.Role.PartCityMaxCount
        );

    /// <summary>Shows how many outposts the player has, and their limit.</summary>
    public void SetSubsidiary() => mSubsidiary.text = FormatPair(API.Role.ExtraCityCount, API.Role.ExtraCityMaxCount);

    public void SetContri() => mContri.text = FormatNumber(API.Role.ContributionTotal);

    public void SetExploit() => mExploit.text = FormatNumber(API.Role.ExploitTotal);

    /// <summary>Shows the soldiers of all heroes in armies, and the number of all heroes.</summary>
    public void SetFighter()
    {
        if (API.DataService.Running<GeneralInfoService>() is not { } service)
            return;
        var heroes = service.GetGenerals();
        // Heroes without an army have an empty strArmyID. They are left out of both sums but still
        // count in mHero.
        var heroesInArmies = heroes.Where(static hero => hero.strArmyID.Length > 0).ToList();
        // The casts to long matter because Sum over int values throws when the total exceeds the
        // range of int.
        mSoldier.text = FormatPair(
            heroesInArmies.Sum(static hero => (long)hero.nCurSoldiers),
            heroesInArmies.Sum(static hero => (long)hero.nMaxSoldiers)
        );
        mHero.text = FormatNumber(heroes.Count);
    }

    public void ShowArmyCount(int armyCount, int armyMaxCount)
    {
        // Stored before the check, so that numbers which arrive before the layout aren't lost:
        // OnShow passes both fields to this method again.
        mArmyCount = armyCount;
        mArmyMaxCount = armyMaxCount;
        if (UIPrefab is not null)
            mArmy.text = FormatPair(armyCount, armyMaxCount);
    }

    /// <summary>
    /// Shows the portrait and its frame. Also reloads the buffs, because a frame can have buffs of its own.
    /// </summary>
    public void SetHeadIcon()
    {
        API.DataService.Running<LordDataService>()?.RequeryRoleBuff();
        API.UITools.SetPortrait(mHeadIcon, API.Role.RoleIconID);
        API.UITools.SetHeadFrame(mHeadFrame, API.Role.HeadFrame, FrameSize);
    }
}
