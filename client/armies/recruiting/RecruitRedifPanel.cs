namespace Ordovan.GameLogic.UI;

/// <summary>The window for training soldiers in a camp, with the cost and the duration.</summary>
[Layout("RecruitRedifPanel")]
public sealed class RecruitRedifPanel : FFBasePanel
{
    /// <summary>Raised when the player starts the training, with the number of soldiers.</summary>
    public const int RECRUIT_REDIF = 1000;

    /// <summary>The height of the window with the choice of the amount.</summary>
    const float FullHeight = 500;

    /// <summary>The height of the window without the choice of the amount.</summary>
    const float HeightWithoutAmount = 380;

    [Child("Mask")]
    CButton mMask = null!;

    [Child("FF")]
    CanvasRect mFrame = null!;

    [Child("FF/Close")]
    CButton mColseBtn = null!;

    [Child("FF/Title")]
    CText mTilelab = null!;

    [Child("FF/Photo")]
    CRawImage mPhoto = null!;

    [Child("FF/txtNowNum")]
    CText txtNowNum = null!;

    [Child("FF/MaxCount")]
    CText mMaxCountlab = null!;

    [Child("FF/Room")]
    Slider mRoom = null!;

    [Child("FF/Amount")]
    SceneObject mAmountPlace = null!;

    [Child("FF/Timer")]
    CText mCostTimer = null!;

    [Child("FF/Items")]
    SceneObject mPrice = null!;

    [Child("FF/Items/Item{0}/Text", From = 1, To = 4)]
    CText[] mCosts = null!;

    [Child("FF/SureButton")]
    CButton mRedifBtn = null!;

    [Child("FF/SureButton/Text")]
    CText mRedifText = null!;

    AmountChooser mAmount = null!;
    CampState? camp;

    public SceneObject TrainButton => mRedifBtn.Owner;

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mColseBtn.Clicked.Add(Close);
        mAmount = new(mAmountPlace, ShowCount);
        mRedifBtn.Clicked.Add(() =>
        {
            if (mRedifBtn.LooksDisabled)
                API.CommonUI.ShowSystemText(camp?.GetObstacle(mAmount.Amount) ?? "");
            else
                Raise(RECRUIT_REDIF, mAmount.Amount);
        });
    }

    /// <summary>
    /// Shows the state of the camp. Until the player chooses an amount, it suggests what the current task asks for, or
    /// else as many soldiers as possible.
    /// </summary>
    public void Show(CampState camp)
    {
        this.camp = camp;
        mTilelab.text = API.Text.GetUIString("UIRecruitRedif" + Recruits.ReserveOf(camp.SoldierClass));
        API.UITools.SetRawImage(mPhoto, "Textures/Soldier/", $"SoldierType{(int)camp.SoldierClass + 1}");
        txtNowNum.text = API.Text.GetUIString("UIRecruitArmy8", camp.Reserve); // "Reserves {0}"
        if (camp.IsBusy)
            Countdown.Start(mRedifText, camp.Order!.RecruitEndTime, onChange: remainingSeconds =>
                // "Ready in {0}"
                mRedifText.text = API.Text.GetUIString("UI_SoliderSource_05", Countdown.Write(remainingSeconds)));
        else
        {
            Countdown.End(mRedifText);
            mRedifText.text = API.Text.GetUIString("UI_Camp_Train");
        }
        // Soldiers in training are already paid, so hide the amount and the price.
        mAmountPlace.SetActive(!camp.IsBusy);
        mPrice.SetActive(!camp.IsBusy);
        mFrame.Size = mFrame.Size with { Y = camp.IsBusy ? HeightWithoutAmount : FullHeight };
        mAmount.Step = Math.Max(1, camp.MaxOrder / 100);
        var countForTask = API.DataService.Running<TaskDataService>()?.GetMainTaskRemainder(TaskCriteria.Train) ?? 0;
        mAmount.Suggest(
            0,
            camp.MaxOrder,
            countForTask > 0 ? Math.Min(countForTask, camp.MaxTrainable) : camp.MaxTrainable
        );
    }

    void ShowCount()
    {
        if (camp is null)
            return;
        var count = camp.IsBusy ? camp.Order!.RedifNum : mAmount.Amount;
        var textKey = "UIRecruitRedifProcess" + Recruits.ReserveOf(camp.SoldierClass);
        mMaxCountlab.text = API.Text.GetUIString(
            camp.Reserve + count >= camp.Capacity ? textKey + "_0" : textKey,
            camp.Reserve,
            count,
            camp.Capacity
        );
        mRoom.Value = camp.Capacity > 0 ? Math.Min(1, (camp.Reserve + count) / (float)camp.Capacity) : 0;
        foreach (var (text, (each, available)) in mCosts.Zip(camp.Costs))
        {
            text.text = Wording.Cost(available, Recruits.Cost(each, count, camp.Bonuses.Discount));
            text.Transform.Parent!.Owner.SetActive(each > 0);
        }
        mCostTimer.text =
            count == 0 || camp.IsBusy
                ? ""
                : API.Text.GetUIString("UIRecruitArmy2") // "Takes"
                    + Wording.PreciseDuration(Recruits.Seconds(camp.PerMinute, count, camp.Bonuses.Speed));
        mRedifBtn.LooksDisabled = !camp.IsBusy && camp.GetObstacle(count).Length > 0;
        mRedifBtn.Interactable = !camp.IsBusy;
    }
}
