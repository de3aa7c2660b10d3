namespace Ordovan.GameLogic.UI;

/// <summary>The ranking of the hero challenge.</summary>
[Layout("ChallengeRankPanel")]
public sealed class ChallengeRankPanel : IPanel
{
    public const int CLICK_SHOWPERSONAL = 1002;
    const string RANKNAME = "general_rank_list";
    const int Kind = 1;
    const int Name = 2;
    const int Result = 4;
    const int Value = 5;
    const int Success = 1;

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
        mScroll.SetObjectsToFill(mRankDataList);
        mScroll.RefillCells();
        ChallengeRow.Fill(mMyInfo, ChallengeRankInfo.Own);
        mTextRankID.text = API.Text.GetUIString("UIRankPanel9");
        mChallengeRankData!.Init();
        API.Rank.GetGlobalRank(RANKNAME, API.Role.UniqueId);
    }

    public void ShowMySelfRank(VarStore? answer)
    {
        if (
            answer is not null
            && answer.GetCount() > Value
            && (answer.GetInt(Kind), answer.GetString(Name), answer.GetInt(Result))
                == ((int)GlobalRankREQ.REQ_GET_RANK, RANKNAME, Success)
        )
            mTextRankID.text = answer.GetInt(Value).ToString();
    }

    public override void OnDestroy()
    {
        mChallengeRankData?.Destroy();
        base.OnDestroy();
    }
}

static class ChallengeRow
{
    public static void Fill(SceneObject line, ChallengeRankInfo row) =>
        RankRow.Write(
            line,
            ("imgPlayer/txt", row.strName),
            ("txtAlliance", row.strAlliance),
            ("level", row.nLevel.ToString()),
            ("nobility", row.Title),
            ("number", row.nCount.ToString())
        );
}

[Layout("ChanllengeRankLoopScrollItem")]
public sealed class ChanllengeRankLoopScrollItem : RankCell
{
    [Child("RankID")]
    CText mTextRankID = null!;

    protected override string Named => (m_data as ChallengeRankInfo)?.strName ?? "";

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not ChallengeRankInfo row)
            return;
        mTextRankID.text = row.nRankID.ToString();
        ChallengeRow.Fill(Transform.Owner, row);
    }
}
