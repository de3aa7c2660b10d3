namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window of a singularity on the map: the skills that explorers need, the progress of the study, and the possible
/// rewards. Its argument is the <see cref="WorldBuildInfo"/>.
/// </summary>
[Layout("SingularityPanel")]
public sealed class SingularityPanel : FoundTreasurePanel
{
    [Child("Area/NpcInfo/StudyCond/Value")]
    CText mStudyCondText = null!;

    [Child("Area/NpcInfo/PlayerAmount/Value")]
    CText mPlayerAmountText = null!;

    [Child("Area/NpcInfo/StudyProgress")]
    Slider mStudyProgress = null!;

    [Child("Area/NpcInfo/StudyProgress/Value")]
    CText mStudyProgressText = null!;

    /// <summary>Always 0, because singularities have no guards.</summary>
    public override int GuardArmy => 0;

    public override void OnShow(VarStore? varStore)
    {
        if (
            varStore?.Get<WorldBuildInfo>() is { } build
            && API.DataService.Running<SingularityDataService>()?.GetSingularityInfo(build.ServerX, build.ServerY)
                is { } singularity
        )
            UpdateUI(singularity);
        base.OnShow(varStore);
    }

    public void UpdateUI(SingularityDataService.SingularityInfo singularity)
    {
        if (Tables.Get<Dbase_configSer>()?.GetByType(singularity.subType, singularity.lv) is { } row)
            Show(
                new(
                    singularity.x,
                    singularity.y,
                    singularity.nickName,
                    singularity.lv,
                    "Singularity_Desc",
                    row.Drop,
                    MapSprites.GetBuilding(CityType.CONF_CITY_TYPE_PERSONAL_SINGULARITY, singularity.subType)
                )
            );
        mStudyProgress.Value =
            singularity.maxStudyValue > 0 ? Math.Min(1, singularity.curStudyValue / singularity.maxStudyValue) : 0;
        mStudyProgressText.text = API.Text.GetUIString(
            "HeroTalentTree015",
            Wording.Amount((long)singularity.curStudyValue),
            Wording.Amount((long)singularity.maxStudyValue)
        );
        mPlayerAmountText.text = API.Text.GetUIString(
            "HeroTalentTree015",
            Math.Min(singularity.curPeople, singularity.maxPeople),
            singularity.maxPeople
        );
        mStudyCondText.text = Wording.List(GetRequirements(singularity));
        var isFull = singularity.curPeople >= singularity.maxPeople;
        SetAllowed(!isFull, isFull ? API.Text.GetSysString(Explorers.PlaceIsFull) : "");
    }

    static IEnumerable<string> GetRequirements(SingularityDataService.SingularityInfo singularity)
    {
        yield return API.Text.GetUIString("UI_LearnGP_02", Wording.Decimal(singularity.policy)); // "Politics {0}"
        foreach (var (skill, level) in singularity.skillIDList)
            if (ExplorerSkills.GetName(skill) is { } name)
                yield return $"{name} {API.Text.GetUIString("UI_Research_09", level)}"; // "Level {0}"
    }

    /// <summary>
    /// Does nothing, because the window needs no details of the tile. <see cref="UpdateUI"/> shows how many armies
    /// study the singularity.
    /// </summary>
    public override void UpdateTileDetail(TileDetailInfo detail) { }

    protected override bool IsRepeatable => false;
}
