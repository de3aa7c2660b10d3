namespace Ordovan.GameLogic.Service;

/// <summary>
/// The training with a master. It is available in the eras of the table "HeroTrain", which begin with the era of
/// kingdoms.
/// </summary>
public sealed class STrainGeneralPanelService : WindowService<STrainGeneralPanel>
{
    public static bool IsOpen =>
        API.DataService.Running<WorldTrendDataService>() is { } eras
        && Tables.Get<DHeroSTrainSer>()?.GetHeroTrain((int)eras.CurAgeId) is not null;

    /// <summary>Shows a message that says from which era on the training is available.</summary>
    public static void ShowRequirement() => API.CommonUI.ShowSystemText(API.Text.GetUIString("UI_STrainCondTips"));

    public override bool Create()
    {
        if (IsOpen)
            return base.Create();
        ShowRequirement();
        return false;
    }

    protected override void OnStart(VarStore? varStore)
    {
        Listen(EventDefine.GeneralInfoDataView_Change, e => Shown?.Refresh(e));
        Listen(EventDefine.OnWorldTrendChange, _ => Shown?.Refresh());
    }

    protected override void OnPanel(STrainGeneralPanel panel) =>
        panel.On<General>(
            HeroTrainingPanel.SingleBtnClickEvent,
            hero =>
                // The hero's object changes with whatever the hero learns, which ends the wait for the answer.
                SingleRequest.Send(
                    panel.TrainButton,
                    () => GeneralInfoService.FindByUID(hero.strUID),
                    () => Helper.Net.Send(HeroTrainingOrders.CS_CHALLENGE_MSG_HERO_TRAIN, hero.strID)
                )
        );
}
