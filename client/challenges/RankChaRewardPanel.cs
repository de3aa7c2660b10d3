namespace Ordovan.GameLogic.UI;

/// <summary>The reward for a range of ranks at the end of the season.</summary>
public sealed record RankChaRewardData(DRankChallengeRewardInfo rewardInfo, string content);

/// <summary>The window with the rewards of the ranked challenge at the end of a season.</summary>
[Layout("RankChaRewardPanel")]
public sealed class RankChaRewardPanel : IPanel
{
    [Child("btnClose")]
    CButton mBtnClose = null!;

    [Child("RewardScroll")]
    LoopVerticalScrollRect mRewardScroll = null!;

    public override void OnStart()
    {
        base.OnStart();
        mBtnClose.Clicked.Add(Close);
        mRewardScroll.SetCellClass<RankRewardScrollItem>();
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        var brackets = new List<RankChaRewardData>();
        var previousEnd = 0;
        foreach (
            var row in Tables.Get<DRankChallengeRewardSer>()?.GetByDifficultID(DRankChallengeRewardSer.EachDifficulty)
                ?? []
        )
        {
            brackets.Add(new(row, GetRankRange(previousEnd + 1, row.ConditionNum)));
            previousEnd = row.ConditionNum;
        }
        mRewardScroll.Fill(brackets);
    }

    /// <param name="last">The last rank, or 0 or less for all players beyond the listed ranks.</param>
    static string GetRankRange(int first, int last)
    {
        if (last < 0)
            return API.Text.GetUIString("UIRankCha14"); // "Beyond rank 100, 10 or more armies beaten"
        if (last == 0)
            return API.Text.GetUIString("UIRankCha15"); // "Beyond rank 100, fewer than 10 armies beaten"
        return last <= first
            ? API.Text.GetUIString("UIRankCha07", last) // "Rank {0}"
            : API.Text.GetUIString("UIRankCha06", first, last); // "Rank {0} to {1}"
    }
}

/// <summary>The row of a <see cref="RankChaRewardData"/>.</summary>
[Layout("RankRewardScrollItem")]
public sealed class RankRewardScrollItem : ScrollCellBase
{
    [Child("imgQuality/imgLvl")]
    CImage mQualityLvl = null!;

    [Child("Quality")]
    CText mQuality = null!;

    [Child("AwardScroll")]
    LoopHorizontalScrollRect mScrollRect = null!;

    public override void Init()
    {
        base.Init();
        mScrollRect.SetCellClass<ChallAwardItem>();
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not RankChaRewardData bracket)
            return;
        mQuality.text = bracket.content;
        mQualityLvl.ChangeSprite($"UI_Welfare_Num_{index + 1}");
        mScrollRect.Fill(RewardItems.CellsOf(bracket.rewardInfo.RewardID.ToString()));
    }
}
