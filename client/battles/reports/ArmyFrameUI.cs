/*
 * Fills one army's half of the battle window in two stages. Show takes the summary, writes the
 * names and the army's total strength, and empties the hero grid. ShowTeams runs once the details
 * are there and joins three sources by position: the teams from the JSON, the heroes from the
 * report and the results of the fight. It passes each match to the private Show, which fills one
 * slot. Calling the public Show again clears the grid, so ShowTeams has to follow it.
 */
using Ordovan.GameLogic.Scene.Fight;

namespace Ordovan.GameLogic.UI;

/// <summary>One army of a battle, with its heroes.</summary>
[Layout("BattleReportOverView", "ScrollRect/Content/LeftArmy")]
public sealed class ArmyFrameUI(SceneObject go) : ISubUI(go)
{
    static readonly Color standingColor = Colors.White;
    static readonly Color beatenColor = new(0.4f, 0.4f, 0.42f);
    /// <summary>
    /// Marks the soldier count of a beaten team, while beatenColor darkens the portrait.
    /// </summary>
    static readonly Color none = new(0.86f, 0.3f, 0.25f);
    static readonly Color soldiersColor = new(0.92f, 0.87f, 0.76f);

    [Child("Name/PlayerName/PowerText")]
    CText mName = null!;

    [Child("Formation/FormationName/PowerText")]
    CText mFormationName = null!;

    [Child("Power/PowerText")]
    CText mPowerText = null!;

    [Child("Power/PowerSlider")]
    Slider mPower = null!;

    [Child("Formation/Grid")]
    Transform mGrid = null!;

    public void Show(ReportSide side)
    {
        mName.text = side.FullName;
        mFormationName.text = side.FormationName;
        mPowerText.text = API.Text.GetUIString("BattleReportHP", side.SoldiersAfter, side.SoldiersBefore);
        mPower.Value = side.ShareLeft;
        // An empty army gives no teams, so this hides all slots and removes heroes left from an
        // earlier call.
        ShowTeams(army: "", new(), []);
    }

    /// <param name="army">The army as JSON, in the format of the battle library.</param>
    /// <param name="results">The result of the fight for each team, as far as it is known.</param>
    public void ShowTeams(string army, ArmyFrame heroes, IReadOnlyList<TeamResult> results)
    {
        // The grid's own slots set the limit: slots beyond the last team are hidden, and teams
        // beyond the last slot aren't shown.
        var teams = army.Length > 0 ? new ArmyData(army).teams : [];
        for (var i = 0; i < mGrid.Count; i++)
        {
            mGrid[i].Owner.SetActive(i < teams.Count);
            if (i >= teams.Count)
                continue;
            // Army, heroes and results can number the same place differently, depending on the
            // side. The remainder drops the side: with five places, 7 and 2 both become 2. The
            // slot itself follows the order of the list, not this position.
            var position = teams[i].armyPos % ArmyRules.MaxHeroes;
            Show(
                mGrid[i],
                teams[i],
                heroes.heroList.Find(hero => hero.mIndex % ArmyRules.MaxHeroes == position),
                results.FirstOrDefault(team => team.armyPos % ArmyRules.MaxHeroes == position)
            );
        }
    }

    /// <summary>
    /// Shows or hides the statistics of each team over its hero. While they show, the panel explains them below.
    /// </summary>
    public void ActiveAllResultText(bool isShow)
    {
        // Goes through hidden slots too, so a slot that ShowTeams activates later is already in
        // the right mode.
        for (var i = 0; i < mGrid.Count; i++)
        {
            mGrid[i].Find("resultNode")!.Owner.SetActive(isShow);
            foreach (var hiddenPart in (ReadOnlySpan<string>)["Damage", "position", "lvl", "imgType", "Stars", "name"])
                mGrid[i].Find(hiddenPart)!.Owner.SetActive(!isShow);
        }
    }

    static void Show(Transform slot, TeamData team, HeroFrame? hero, TeamResult? result)
    {
        // A part that is missing from the layout throws here, so these paths must match the names
        // in the layout.
        T Get<T>(string part)
            where T : class => slot.Find(part)!.Owner.Get<T>()!;
        void SetText(string part, object? value) =>
            Get<CText>(part).text = Convert.ToString(Wording.Argument(value), Language.Culture) ?? "";
        // Without a result the team counts as complete, so it appears with its starting soldiers
        // and not as beaten.
        var remaining = result?.soliderCount ?? team.soldierCount;
        // A hero who had no soldiers hasn't lost any, so don't show them as beaten.
        var isBeaten = remaining == 0 && team.soldierCount > 0;
        var portrait = Get<CPhotoImage>("Mask/portrait");
        portrait.SetTexture(API.UITools.GetHeroPath(team.heroId));
        portrait.Color = isBeaten ? beatenColor : standingColor;
        var color = DSerMgr.Ins.SuperItemSer?.GetHeroInfoByHeroId(team.heroId)?.Color ?? 1;
        Get<CImage>("Frame").ChangeSprite("HeroFrame_" + Math.Max(1, color));
        // A hero with RankLevel 2, redRankLevel 0 and a colour of 4 matches the second case and
        // gets quality 4 with 2 stars. With RankLevel 5 and redRankLevel 3, both values are used
        // as they are.
        var (quality, stars) = hero switch
        {
            null or { RankLevel: 0 } => (color, 0),
            // Older reports have the number of stars in the field for the quality.
            { redRankLevel: 0 } when hero.RankLevel < color => (color, hero.RankLevel),
            _ => (hero.RankLevel, hero.redRankLevel),
        };
        HeroManager.Instance.SetHereStar(slot.Find("Stars"), quality, stars, Card_Type.HeroCard);
        SetText("name", API.Text.GetNameString(team.heroId));
        SetText("lvl", hero?.Level);
        slot.Find("imgType")!
            .Owner.Get<CImage>()!
            .ChangeSprite($"UI_Fight_Kind{Tables.Get<DSubSoldierTypeInfoSer>()?.GetSoldierType(team.subSoldierType)}");
        SetText("position/positiontext", hero is null ? "" : API.Text.GetUIString(hero.stationName));
        SetText("teamNum", API.Text.GetUIString("BattleReportHP", remaining, team.soldierCount));
        Get<CText>("teamNum").Color = isBeaten ? none : soldiersColor;
        // The cast prevents integer division, which would give 0 for 300 of 1200 instead of 0.25.
        // The condition avoids dividing by zero.
        Get<Slider>("PowerSlider").Value = team.soldierCount > 0 ? (float)remaining / team.soldierCount : 0;
        SetText("Damage/Text", result?.comAtkDamageSum ?? 0);
        SetText("resultNode/Text1", result?.comAtkDamageSum ?? 0);
        SetText("resultNode/Text2", Wording.Decimal(result?.attackTimeSum ?? 0));
        SetText("resultNode/Text3", result?.teamSkillCountSum ?? 0);
        SetText("resultNode/Text4", result?.restoreSoliderCountSum ?? 0);
        SetText("resultNode/Text5", result?.loseSoliderCountSum ?? 0);
        SetText("resultNode/Text6", result?.wounderSoliderCountSum ?? 0);
    }
}
