namespace Ordovan.GameLogic.UI;

/// <summary>A row of a ranking. Clicking it opens the player or alliance.</summary>
public abstract class RankCell : ScrollCellBase
{
    /// <summary>Raised with the name of the player or alliance whose row was clicked.</summary>
    public const int Choose = 2001;

    [Child("bg")]
    CButton mButton = null!;

    protected abstract string ChosenName { get; }

    public override void Init()
    {
        base.Init();
        mButton.Clicked.Add(() => Raise(Choose, ChosenName));
    }
}

/// <summary>A player in the rankings.</summary>
[Layout("PersonalLoopScrollItem")]
public sealed class PersonalLoopScrollItem : RankCell
{
    [Child("RankID")]
    CText mRank = null!;

    protected override string ChosenName => (m_data as PersonalRankInfoBase)?.strName ?? "";

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not PersonalRankInfoBase row)
            return;
        mRank.text = row.nRankID.ToString();
        PersonalRow.Fill(Transform.Owner, row);
    }
}

/// <summary>A function that writes texts into a row of a ranking.</summary>
static class RankRow
{
    /// <summary>Writes the texts into the row's children. Missing children are skipped.</summary>
    public static void Write(SceneObject target, params ReadOnlySpan<(string Child, string Text)> texts)
    {
        foreach (var (child, text) in texts)
            if (target.Transform.Find(child)?.Owner.Get<CText>() is { } label)
                label.text = text;
    }
}

/// <summary>A function that fills the rows of players, and the player's own row below the list.</summary>
static class PersonalRow
{
    public static void Fill(SceneObject target, PersonalRankInfoBase row)
    {
        var showsPoints = API.GameFunc.IsHaveNewTreasureModeWithOrdovan();
        API.UITools.ShowMember(
            FindImage("Diamond"),
            FindImage("DiamondYear"),
            row.nBJ_Type,
            row.nBJ_Level,
            row.nBJ_IsYear
        );
        // In the layout, "city" is the text for the points for breaking walls, "treasure" the one for the copper, and
        // "manor" the one for the land or the treasure points.
        RankRow.Write(
            target,
            ("name", row.strName),
            ("nobility", row.Title),
            ("level", row.nLevel.ToString()),
            ("city", Wording.Amount(row.nConquerScore)),
            ("exploit", Wording.Amount(row.nExploitCur)),
            ("treasure", row.strPersonWealth),
            ("manor", Wording.FullAmount(showsPoints ? row.nTre_UnitScore : row.nGridAmount))
        );

        CImage? FindImage(string child) => target.Transform.Find(child)?.Owner.Get<CImage>();
    }
}

/// <summary>An alliance in the rankings.</summary>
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

    protected override string ChosenName => (m_data as AllianceRankInfoBase)?.strName ?? "";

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
        mTextRankID.text = row.nRankID.ToString();
        mTextName.text = row.strName;
        mTextLevel.text = row.nLevel.ToString();
        mTextCity.text = row.nCityCounts.ToString();
        mTextMember.text = row.nMember.ToString();
        mTextExploit.text = Wording.Amount(row.nExploit);
        mTextGrade.text = AllianceTexts.GetRankName(row.nRankNobility);
        var showPoints = API.GameFunc.IsHaveNewTreasureModeWithOrdovan();
        mTextForce.text = showPoints
            ? Wording.FullAmount(row.nUniteScore)
            : AllianceTexts.ListFirstRegions(row.strRegionName);
        // The row may shorten the list of regions. While the player presses it, the whole list is shown.
        mTextDesc.text = AllianceTexts.ListRegions(row.strRegionName);
        mAll.Owner.SetActive(!showPoints && mTextDesc.text != mTextForce.text);
        mDefend.SetActive(false);
    }
}
