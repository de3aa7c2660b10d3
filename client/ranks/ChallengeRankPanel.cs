namespace Ordovan.GameLogic.UI;

/// <summary>The ranking of the hero challenge.</summary>
[Layout("ChallengeRankPanel")]
public sealed class ChallengeRankPanel : IPanel
{
    /// <summary>Raised with the name of the player whose row was clicked.</summary>
    public const int CLICK_SHOWPERSONAL = 1002;

    const string RANKNAME = RankingNames.HeroChallenge;

    [Child("UI/BtnClose")]
    CButton mBtnClose = null!;

    [Child("UI/Rank/Scroll")]
    LoopVerticalScrollRect mScroll = null!;

    [Child("UI/None")]
    SceneObject mNone = null!;

    [Child("UI/MyInfo")]
    SceneObject mMyInfo = null!;

    [Child("UI/MyInfo/RankID")]
    CText mTextRankID = null!;

    readonly List<object> mRankDataList = [];
    RankData? mChallengeRankData;

    public override void OnStart()
    {
        base.OnStart();
        mBtnClose.Clicked.Add(Close);
        mScroll.SetCellClass<ChanllengeRankLoopScrollItem>();
        mScroll.On<string>(RankCell.Choose, name => Raise(CLICK_SHOWPERSONAL, name));
        mScroll.SetNewEndDelegate(_ => mChallengeRankData?.CheckRequest());
        mChallengeRankData = new(RANKNAME, ChallengeRankInfo.Read, rows =>
        {
            mRankDataList.AddRange(rows);
            mNone.SetActive(mRankDataList.Count == 0);
            mScroll.SetObjectsToFill(mRankDataList);
            mScroll.RefreshCells();
        });
    }

    /// <summary>Loads the list again from the first page, and the player's own rank.</summary>
    public void Refresh()
    {
        mRankDataList.Clear();
        mScroll.Fill(mRankDataList);
        ChallengeRow.Fill(mMyInfo, ChallengeRankInfo.Own);
        mTextRankID.text = API.Text.GetUIString("UIRankPanel9"); // "Not ranked"
        mChallengeRankData!.Init();
        API.Rank.GetGlobalRank(RANKNAME, API.Role.UniqueId);
    }

    /// <summary>Shows the player's own rank. Answers to other questions are ignored.</summary>
    public void ShowMySelfRank(RankAnswer answer)
    {
        if (answer is { Question: GlobalRankREQ.REQ_GET_RANK, Ranking: RANKNAME, OwnRank: > 0 })
            mTextRankID.text = answer.OwnRank.ToString();
    }

    public override void OnDestroy()
    {
        mChallengeRankData?.Destroy();
        base.OnDestroy();
    }
}

/// <summary>Fills the rows in the ranking of the hero challenge, and the player's own row below them.</summary>
static class ChallengeRow
{
    public static void Fill(SceneObject target, ChallengeRankInfo row) =>
        RankRow.Write(
            target,
            ("imgPlayer/txt", row.strName),
            ("txtAlliance", row.strAlliance),
            ("level", row.nLevel.ToString()),
            ("nobility", row.Title),
            ("number", row.nCount.ToString())
        );
}

/// <summary>A player in the ranking of the hero challenge.</summary>
[Layout("ChanllengeRankLoopScrollItem")]
public sealed class ChanllengeRankLoopScrollItem : RankCell
{
    [Child("RankID")]
    CText mTextRankID = null!;

    protected override string ChosenName => (m_data as ChallengeRankInfo)?.strName ?? "";

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not ChallengeRankInfo row)
            return;
        mTextRankID.text = row.nRankID.ToString();
        ChallengeRow.Fill(Transform.Owner, row);
    }
}
