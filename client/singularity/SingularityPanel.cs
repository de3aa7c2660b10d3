namespace Ordovan.GameLogic.UI;

/// <summary>
/// A strange place: what it asks of explorers, how much of it is known, and what it yields in the end. Its argument is the building's record.
/// </summary>
[Layout("SingularityPanel")]
public sealed class SingularityPanel() : FoundTreasurePanel("SingularityPanel")
{
    [Child("Area/NpcInfo/StudyCond/Value")] CText mStudyCondText = null!;
    [Child("Area/NpcInfo/PlayerAmount/Value")] CText mPlayerAmountText = null!;
    [Child("Area/NpcInfo/StudyProgress")] Slider mStudyProgress = null!;
    [Child("Area/NpcInfo/StudyProgress/Value")] CText mStudyProgressText = null!;

    /// <summary>Nobody guards it.</summary>
    public override int GuardArmy => 0;

    public override void OnShow(VarStore? varStore)
    {
        if (varStore?.GetObject(0) is WorldBuildInfo build
            && API.DataService.Get<SingularityDataService>()?.GetSingularityInfo(build.ServerX, build.ServerY) is { } known)
            UpdateUI(known);
        base.OnShow(varStore);
    }

    public void UpdateUI(SingularityDataService.SingularityInfo info)
    {
        if (API.Serial.GetXmlSerializer<Dbase_configSer>()?.GetByType(info.subType, info.lv) is { } kind)
            Show(new(info.x, info.y, info.nickName, info.lv, "Singularity_Desc", kind.Drop,
                MapSprites.OfBuilding(CityType.CONF_CITY_TYPE_PERSONAL_SINGULARITY, info.subType)));
        mStudyProgress.Value = info.maxStudyValue > 0 ? Math.Min(1, info.curStudyValue / info.maxStudyValue) : 0;
        mStudyProgressText.text = API.Text.GetUIString("HeroTalentTree015", Wording.Amount((long)info.curStudyValue), Wording.Amount((long)info.maxStudyValue));
        mPlayerAmountText.text = API.Text.GetUIString("HeroTalentTree015", Math.Min(info.curPeople, info.maxPeople), info.maxPeople);
        mStudyCondText.text = Wording.List(NeedsOf(info));
        var hasRoom = info.curPeople < info.maxPeople;
        Allow(hasRoom, hasRoom ? "" : API.Text.GetSysString("Singularity_Full"));
    }

    static IEnumerable<string> NeedsOf(SingularityDataService.SingularityInfo info)
    {
        yield return API.Text.GetUIString("UI_LearnGP_02", Wording.Decimal(info.policy));
        foreach (var (skill, level) in info.skillIDList)
            if (ExplorerSkills.NameOf(skill) is { } name) yield return $"{name} {API.Text.GetUIString("UI_Research_09", level)}";
    }

    /// <summary>All that counts is whether there is room, and the place itself tells that.</summary>
    public override void UpdateTileDetail(TileDetailInfo detail) { }

    protected override bool Repeats => false;
}

/// <summary>What explorers know, as windows write it.</summary>
public static class ExplorerSkills
{
    public static string? NameOf(int skill) =>
        API.Serial.GetXmlSerializer<DAJSkillSer>()?.Get(skill.ToString(), Explorers.Job) is { } row ? API.Text.GetNameString(row.Name) : null;
}
