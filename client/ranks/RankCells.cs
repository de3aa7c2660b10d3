using Ordovan.GameLogic.Rank;

namespace Ordovan.GameLogic.UI;

/// <summary>A row of a ranking. Clicking it opens the player or alliance.</summary>
public abstract class RankCell : ScrollCellBase
{
    public const int Choose = 2001;

    [Child("bg")]
    CButton mButton = null!;

    protected abstract string Named { get; }

    public override void Init()
    {
        base.Init();
        mButton.Clicked.Add(() => Raise(Choose, Named));
    }
}

[Layout("PersonalLoopScrollItem")]
public sealed class PersonalLoopScrollItem : RankCell
{
    [Child("RankID")]
    CText mRank = null!;

    protected override string Named => (m_data as PersonalRankInfoBase)?.strName ?? "";

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not PersonalRankInfoBase row)
            return;
        mRank.text = row.nRankID.ToString();
        PersonalRow.Fill(Transform.Owner, row);
    }
}

/// <summary>The content of a ranking's row, either in the list or in the player's own row below it.</summary>
static class RankRow
{
    /// <summary>Writes the texts into the row's children. Missing children are skipped.</summary>
    public static void Write(SceneObject line, params ReadOnlySpan<(string Child, string Text)> texts)
    {
        foreach (var (child, text) in texts)
            if (line.Transform.Find(child)?.Owner.Get<CText>() is { } shown)
                shown.text = text;
    }
}

static class PersonalRow
{
    public static void Fill(SceneObject line, PersonalRankInfoBase row)
    {
        API.UITools.ShowMember(Sign("Diamond"), Sign("DiamondYear"), row.nBJ_Type, row.nBJ_Level, row.nBJ_IsYear);
        RankRow.Write(
            line,
            ("name", row.strName),
            ("nobility", row.Title),
            ("level", row.nLevel.ToString()),
            ("city", Wording.Amount(row.nConquerScore)),
            ("exploit", Wording.Amount(row.nExploitCur)),
            ("treasure", row.strPersonWealth),
            (
                "manor",
                Wording.Whole(API.GameFunc.IsHaveNewTreasureModeWithOrdovan() ? row.nTre_UnitScore : row.nGridAmount)
            )
        );

        CImage? Sign(string child) => line.Transform.Find(child)?.Owner.Get<CImage>();
    }
}

[Layout("AllianceLoopScrollItem")]
public sealed class AllianceLoopScrollItem : RankCell
{
    [Child("RankID")]
    CText mTextRankID = null!;

    [Child("Alliance")]
    CText mTextName = null!;

    [Child("grade")]
    CText mTextGrade = null!;

    [Child("level")]
    CText mTextLevel = null!;

    [Child("city")]
    CText mTextCity = null!;

    [Child("member")]
    CText mTextMember = null!;

    [Child("exploit")]
    CText mTextExploit = null!;

    [Child("force")]
    CText mTextForce = null!;

    [Child("all")]
    CPressButton mAll = null!;

    [Child("defend")]
    SceneObject mDefend = null!;

    [Child("defend/Desc")]
    CText mTextDesc = null!;

    protected override string Named => (m_data as AllianceRankInfoBase)?.strName ?? "";

    public override void Init()
    {
        base.Init();
        mAll.onPress.Add(mDefend.SetActive);
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not AllianceRankInfoBase row)
            return;
        (mTextRankID.text, mTextName.text, mTextLevel.text) = (
            row.nRankID.ToString(),
            row.strName,
            row.nLevel.ToString()
        );
        (mTextCity.text, mTextMember.text, mTextExploit.text) = (
            row.nCityCounts.ToString(),
            row.nMember.ToString(),
            Wording.Amount(row.nExploit)
        );
        mTextGrade.text = API.UITools.GetContryLevel(row.nRankNobility);
        var names = API.DataService.Running<AllianceService>();
        var showPoints = API.GameFunc.IsHaveNewTreasureModeWithOrdovan();
        mTextForce.text = showPoints ? Wording.Whole(row.nUniteScore) : names?.parseCityName(row.strRegionName) ?? "";
        // The list of regions can be shortened. Pressing it shows the whole list.
        mTextDesc.text = names?.parseStateName(row.strRegionName) ?? "";
        mAll.Owner.SetActive(!showPoints && mTextDesc.text != mTextForce.text);
        mDefend.SetActive(false);
    }
}
