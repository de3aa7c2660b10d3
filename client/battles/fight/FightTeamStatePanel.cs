/*
 * Shows the current state of one team in a battle, measured against the team as it was before.
 * OnShow takes both from the arguments, and the callback that OnStart registers calls Refresh on
 * updates until OnDestroy removes it. Refresh does its work only once nextRefreshTime has come, so
 * code that needs a redraw at once sets that field to 0 first. The raw data of a single figure is
 * filled in only while its part of the window is open, and ShowIndex chooses the figure.
 */
using Ordovan.GameLogic.Scene.Fight;

namespace Ordovan.GameLogic.UI;

/// <summary>
/// Details about one team during the fight: its hero, its soldiers, its morale, and the skills that act on it.
/// </summary>
[Layout("FightTeamStatePanel")]
public sealed class FightTeamStatePanel : IPanel
{
    const float RefreshSeconds = 0.25f;
    const float MaxMorale = 1000;

    /// <summary>The number by which the ID of an effect is divided to get the ID of its skill.</summary>
    const int EffectsPerSkill = 10;

    [Child("Frame/Close")]
    CButton mCloseBtn = null!;

    [Child("Frame/PropItem/Icon")]
    CPhotoImage mPropItem = null!;

    [Child("Frame/HeroName/Value")]
    CText mHeroName = null!;

    [Child("Frame/Soldiers")]
    Slider mSoldiers = null!;

    [Child("Frame/SoldiersText")]
    CText mSoldiersText = null!;

    [Child("Frame/Morale")]
    Slider mMorale = null!;

    [Child("Frame/Skills")]
    CText mSkills = null!;

    [Child("Frame/ShowFigures")]
    CButton mShowFigures = null!;

    [Child("Figures")]
    SceneObject mFigures = null!;

    [Child("Figures/Which")]
    CText mWhich = null!;

    [Child("Figures/Left")]
    CButton mLeftBtn = null!;

    [Child("Figures/Right")]
    CButton mRightBtn = null!;

    [Child("Figures/BtnN")]
    CButton mBtnN = null!;

    [Child("Figures/BtnTPlus")]
    CButton mBtnPlus = null!;

    [Child("Figures/BtnTReduce")]
    CButton mBtnReduce = null!;

    [Child("Figures/ContentScroll/Content/Text")]
    CText mLines = null!;

    /// <summary>
    /// Whether each property is shown on a line of its own. Otherwise tabs separate them. The player's last choice is
    /// kept.
    /// </summary>
    static bool enableN = true;

    static int splitCount = DefaultTabs;
    const int DefaultTabs = 3;

    /// <summary>
    /// The two layout fields are static and outlive a panel, so a reset has to put them back to
    /// their defaults explicitly.
    /// </summary>
    static FightTeamStatePanel() =>
        StaticState.OnReset(static () =>
        {
            enableN = true;
            splitCount = DefaultTabs;
        });

    Team? mteamData;

    /// <summary>The team as it was before the battle.</summary>
    TeamData? mteamData2;
    float nextRefreshTime;
    int mShowIndex;

    /// <summary>
    /// The index of the figure that the window describes. After the last figure comes the first again.
    /// </summary>
    public int ShowIndex
    {
        get => mShowIndex;
        set
        {
            var figures = mteamData?.Actors.Count ?? 0;
            // Adding the count before taking the remainder keeps a step left of the first figure
            // from going negative. With 5 figures, -1 becomes 4 and 5 becomes 0. A team without
            // figures gets 0, which avoids a division by zero.
            mShowIndex = figures == 0 ? 0 : (value + figures) % figures;
            nextRefreshTime = 0;
            Refresh();
        }
    }

    public override void OnStart()
    {
        base.OnStart();
        mCloseBtn.Clicked.Add(Close);
        mFigures.SetActive(false);
        mShowFigures.Clicked.Add(() =>
        {
            mFigures.SetActive(!mFigures.ActiveSelf);
            // Assigning the unchanged index still matters, because the setter forces a redraw.
            // Otherwise the opened text could lag by up to RefreshSeconds.
            ShowIndex = mShowIndex;
        });
        mLeftBtn.Clicked.Add(() => ShowIndex--);
        mRightBtn.Clicked.Add(() => ShowIndex++);
        mBtnN.Clicked.Add(() => SetLayout(!enableN, splitCount));
        mBtnPlus.Clicked.Add(() => SetLayout(enableN, splitCount + 1));
        // At least one tab must remain. With none the properties would run together, and a
        // negative count would make the string constructor throw.
        mBtnReduce.Clicked.Add(() => SetLayout(enableN, Math.Max(1, splitCount - 1)));
        API.UpdateFrame.Add(this, _ => Refresh());
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        var arguments = varStore?.Get<FightTeamStatePanelSvr.Arguments>();
        mteamData = arguments?.Team;
        mteamData2 = arguments?.Before;
        // The portrait and name depend only on the team before the battle, so they are set here
        // and not on each refresh.
        if (mteamData2 is not null)
        {
            mPropItem.SetTexture(API.UITools.GetHeroPath(mteamData2.heroId));
            mHeroName.text = API.Text.GetNameString(mteamData2.heroId);
        }
        nextRefreshTime = 0;
        Refresh();
    }

    void Refresh()
    {
        if (mteamData is null || mteamData2 is null || Time.Now < nextRefreshTime)
            return;
        nextRefreshTime = Time.Now + RefreshSeconds;
        var soldiers = mteamData.TeamSoldierCount;
        // The cast prevents integer division: 300 of 400 soldiers gives 0.75, not 0. A team that
        // began with no soldiers shows an empty bar.
        mSoldiers.Value = mteamData2.soldierCount == 0 ? 0 : soldiers / (float)mteamData2.soldierCount;
        mSoldiersText.text = API.Text.GetUIString("BattleReportHP", soldiers, mteamData2.soldierCount);
        mMorale.Value = mteamData.Morale / MaxMorale;
        var skills = Tables.Get<SkillInfoSerializer>();
        // Several effects can belong to one skill: 12341 and 12342 both lead to 1234, which
        // Distinct keeps once. OfType drops the nulls of IDs that have no row in the skill table.
        var names = mteamData
            .Buffs.Select(static buff =>
                (buff / EffectsPerSkill).ToString(System.Globalization.CultureInfo.InvariantCulture)
            )
            .Distinct()
            .Select(id => skills?.GetSkillInfoById(id))
            .OfType<SkillInfo>()
            .Select(static skill => API.Text.GetUIString(skill.Name))
            .ToList();
        mSkills.text = names.Count > 0 ? Wording.List(names) : API.Text.GetUIString("FightTeamState_NoSkill");
        // The index can be too high when the team has no figures, or when the panel is shown again
        // for a smaller team, since OnShow keeps mShowIndex.
        if (!mFigures.ActiveSelf || mShowIndex >= mteamData.Actors.Count)
            return;
        mWhich.text = $"{mShowIndex + 1} / {mteamData.Actors.Count}";
        mLines.text = string.Join('\n', DescribeFigure(mteamData.Actors[mShowIndex]));
    }

    void SetLayout(bool onSeparateLines, int tabCount)
    {
        enableN = onSeparateLines;
        splitCount = tabCount;
        ShowIndex = mShowIndex;
    }

    /// <summary>Returns the battle library's data about one figure and its team, as text lines.</summary>
    IEnumerable<string> DescribeFigure(Actor actor)
    {
        // Only the property lists use this separator; the effect lists below keep a single tab.
        var separator = enableN ? "\n" : new string('\t', splitCount);
        yield return Line("TeamId", mteamData!.TeamId);
        yield return Line("ActorId", actor.Id);
        if (BattleData.Ins.GetData(actor.Id) is { } record)
        {
            yield return Line("AddBuff", string.Join('\t', record.AddBuff));
            yield return Line("ExeBuff", string.Join('\t', record.ExeBuff));
            yield return Line("State", actor.State);
            yield return Line("ActorCurrentProp", "\n" + string.Join(separator, record.actorPropContentList));
        }
        // Without team data the text ends after the figure's own lines.
        if (BattleData.Ins.GetTeamData(mteamData.TeamId) is not { } team)
            yield break;
        // This must come before currentTeamProp is read below, because it passes the team's
        // present properties to the record.
        BattleData.SetcurrentTeamProp(team, mteamData.GetTeamProp());
        yield return Line("CastingSkillId", "\n" + team.castingSkillId);
        yield return Line("TeamInitProp", "\n" + string.Join(separator, team.initTeamProp));
        yield return Line("TeamCurrentProp", "\n" + string.Join(separator, team.currentTeamProp));

        static string Line(string label, object value) => $"<color=#0093FF>{label}：</color>{value}";
    }

    public override void OnDestroy()
    {
        API.UpdateFrame.Remove(this);
        base.OnDestroy();
    }
}
