namespace Ordovan.GameLogic.Service;

/// <summary>The service for training reserves in a camp. Each camp carries out one order at a time.</summary>
public sealed class RecruitRedifPanelService : WindowService<RecruitRedifPanel>
{
    /// <param name="Camp">The building that trains the soldiers.</param>
    /// <param name="City">The city's UID.</param>
    public sealed record Arguments(BuildingOnPlot Camp, string City);

    int mBuildType;
    string CityUID = "";

    VirtualCityObject? cityObject => API.Recived.FindVirtualObject(CityUID) as VirtualCityObject;

    protected override void OnStart(VarStore? varStore)
    {
        if (varStore?.Get<Arguments>() is { } arguments)
        {
            mBuildType = arguments.Camp.Kind;
            CityUID = arguments.City;
        }
        ListenToAll(
            () => Shown?.Show(GetState()),
            EventDefine.CityReserves_Change,
            EventDefine.BuildingRecruitRecord_Change,
            EventDefine.BuildingRecord_Change,
            EventDefine.ResourceRecord_Change
        );
        // The player can also open this window from the list of reserves, for a city in which they aren't at the
        // moment.
        FollowCity(() => CityUID);
    }

    protected override void OnPanel(RecruitRedifPanel panel) =>
        panel.On<int>(RecruitRedifPanel.RECRUIT_REDIF, count => OnRecruitRedif(panel, count));

    protected override void OnShown(RecruitRedifPanel panel) => panel.Show(GetState());

    CampState GetState() => CampState.Of(cityObject, mBuildType);

    /// <summary>
    /// Starts the training. The player is asked first if all soldiers together would then consume more crop than is
    /// produced.
    /// </summary>
    void OnRecruitRedif(RecruitRedifPanel panel, int count)
    {
        if (API.DataService.Running<ResourceInfoService>()?.GetResource(ResType.RESOURCE_TYPE_CROP) is not { } crop)
            return;
        var soldiersInReserve = RedifInfo
            .GetAll()
            .Sum(static city =>
                Recruits.Classes.Select(city.GetReserves).Sum(static kind => kind.RedifCount + kind.RedifNum)
            );
        var moreCropEaten = Recruits.CropEaten(soldiersInReserve + count) - Recruits.CropEaten(soldiersInReserve);
        if (crop.mHourConsume + moreCropEaten > crop.nIncrement)
            SingleRequest.Ask(
                "UI_Camp_Train",
                API.Text.GetUIString("RecruitRedifPanelPrompt"),
                () => GetState().IsBusy,
                Send
            );
        else
            Send();

        void Send()
        {
            SingleRequest.Send(
                panel.TrainButton,
                () => GetState().IsBusy,
                () =>
                    Helper.Net.Send(
                        C2S_RECRUIT_SUB.C2S_SUB_MSG_RECRUIT,
                        new TrainReserves
                        {
                            Camp = (BuildType)mBuildType,
                            City = CityUID,
                            Count = count,
                        }
                    )
            );
            API.Sound.PlayUIAudio("UI_Recruit");
        }
    }
}
