using Ordovan.GameLogic.Scene.Fight;

namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window that shows how a battle ended, and the heroes of the army on the left. The panel closes by itself. After
/// a victory in the hero challenge it can offer the next stage.
/// </summary>
[Layout("BattleResultPanel")]
public sealed class BattleResultPanel : IPanel
{
    /// <summary>
    /// Raised when the player continues with the next stage, with the <see cref="BattleReportUnit"/> of this battle.
    /// </summary>
    public const int NextStage = 1;

    const string AutoClose = "BattleResultPanel_AutoClose";
    const float DefaultSeconds = 2;

    // IDs in the effects table.
    const int WonEffect = 100010;
    const int LostEffect = 100011;

    [Child("imgShadow")]
    CButton mImgShadow = null!;

    [Child("Rays")]
    SceneObject mRays = null!;

    [Child("Flag")]
    CRawImage ResultImage = null!;

    [Child("LoopScrollRect")]
    LoopHorizontalScrollRect LoopScrollRect = null!;

    [Child("LoopScrollRect/Content")]
    LayoutGroup rowLayout = null!;

    [Child("Lost")]
    CText mLost = null!;

    [Child("BtnOk")]
    CButton mBtnOK = null!;

    [Child("BtnOk/Text")]
    CText mTextOK = null!;

    [Child("BtnNextStage")]
    CButton mBtnNextStage = null!;

    [Child("BtnNextStage/Text")]
    CText mTextNextStage = null!;

    BattleReportUnit? mSelectUnitdata;

    public override void OnStart()
    {
        base.OnStart();
        mImgShadow.Clicked.Add(Close);
        mBtnOK.Clicked.Add(Close);
        mBtnNextStage.Clicked.Add(() => Raise(NextStage, mSelectUnitdata));
        LoopScrollRect.SetCellClass<BattleResultItemCell>();
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        var battle = varStore?.Get<FightSceneService.Playback>();
        mSelectUnitdata = battle?.Report;
        var canGoOn =
            battle is { From: ReportFrom.GeneralChallenge }
            && API.DataService.Running<ChallengeDataService>()?.CanStartNextStage(battle.Report) == true;
        mBtnNextStage.Owner.SetActive(canGoOn);
        if (canGoOn)
            mBtnOK.Box.AnchoredPosition = mBtnOK.Box.AnchoredPosition with
            {
                X = -mBtnNextStage.Box.AnchoredPosition.X,
            };
        if (battle is { Report: var report, Detail: var detail })
        {
            API.UITools.SetRawImage(
                ResultImage,
                ResourceDefine.LanguageTexPath,
                BattleReportUnit.ResultSpritName((int)report.mBrrColResult)
            );
            var hasWon = report.mBrrColResult == FightResultType.Win;
            mRays.SetActive(hasWon);
            API.Effect.Play(hasWon ? WonEffect : LostEffect, UIPrefab!.Transform);
            SetHeroInfo(detail, report);
        }
        var seconds = API.Text.GetGameConfigFloat(
            canGoOn ? "CloseBattleResultTimerWhenChallengeTypeIsGeneral" : "CloseBattleResultTimer"
        );
        if (seconds < 1)
            seconds = DefaultSeconds;
        OnTimerCountOver((int)seconds, varStore: null);
        Helper.Timer.DestroyTimer(AutoClose);
        Helper.Timer.CreateCountTimer(AutoClose, seconds, OnTimerCountOver);
    }

    public override void OnDestroy()
    {
        Helper.Timer.DestroyTimer(AutoClose);
        base.OnDestroy();
    }

    /// <summary>Shows the seconds until the panel closes by itself, and those until the next stage can start.</summary>
    void OnTimerCountOver(int count, VarStore? varStore)
    {
        if (count == 0)
        {
            Close();
            return;
        }
        mTextOK.text = $"{API.Text.GetUIString("UIEnsure")} ({count})";
        // The army must rest before the next stage, so the button shows the seconds that are left.
        var restSeconds =
            (mSelectUnitdata?.mBrrColDate ?? 0)
            + API.Text.GetGameConfigInt("NextGeneralChallengeWaitForSeconds")
            - GameTime.GetServerTimestamp;
        mBtnNextStage.Interactable = restSeconds <= 0;
        mTextNextStage.text = API.Text.GetUIString("UI_NextStage") + (restSeconds > 0 ? $" ({restSeconds})" : "");
    }

    /// <summary>Shows the heroes of the army on the left in a centred row.</summary>
    void SetHeroInfo(BattleReportDetail detail, BattleReportUnit summary)
    {
        var report = BattleReport.Read(detail, summary);
        var cells = new ArmyData(report.LeftTeams)
            .teams.Select(team =>
            {
                var position = team.armyPos % ArmyRules.MaxHeroes;
                var hero = report.GetOneHeroInfo(isLeft: true, position);
                var remaining = report.mLeftCampList.FirstOrDefault(result => result.armyPos == position);
                return new BattleResultItemCellData(
                    team.heroId,
                    hero?.Exp ?? 0,
                    remaining?.soliderCount ?? team.soldierCount,
                    team.soldierCount
                )
                {
                    NewLevel = hero is { Exp: > 0 } && hero.NewLevel > hero.Level ? hero.NewLevel : 0,
                };
            })
            .ToList();
        rowLayout.Left = Math.Max(
            0,
            (int)(((CanvasRect)LoopScrollRect.Transform).Size.X - cells.Count * BattleResultItemCell.Width) / 2
        );
        LoopScrollRect.ClearCells();
        LoopScrollRect.Fill(cells);
        var points = summary is { mBattleType: BattleType.BT_ARENA, mBattleArenaScore: > 0 and var wonPoints }
            ? API.Text.GetUIString("BattleReportArenaWon", wonPoints)
            : "";
        mLost.text = $"{points}  {report.Losses}".Trim();
    }
}
