namespace Ordovan.GameLogic.Service;

/// <summary>What a camp can do now.</summary>
/// <param name="CorpsType">101 on foot, 102 riders, 103 archers.</param>
/// <param name="Most">Of one order.</param>
/// <param name="Faster">In ten-thousandths, as the next one.</param>
public sealed record CampState(int CorpsType, int Most, int PerMinute, long Reserve, long Capacity, int Faster, int Cheaper, BuildingRecruitData? Order)
{
    public bool Busy => Order?.RecruitEndTime > 0;
    public CorpsCostInfo? Cost => API.Serial.GetSerializer<CorpsCostSerializer>()?.GetCorpsCostInfo(CorpsType);
}

/// <summary>Trains reserves in one camp of a city. One order runs at a time.</summary>
public sealed class RecruitRedifPanelService : WindowService<RecruitRedifPanel>
{
    public enum C2S_RECRUIT_SUB { C2S_SUB_MSG_RECRUIT = 1, C2S_SUB_MSG_RECRUIT_CANCEL = 2, C2S_SUB_MSG_RECRUIT_COUNT = 3, C2S_SUB_MSG_DEL_RECRUIT = 4 }

    const long FedByTheLand = 600_000;
    const int EatersOfOneCrop = 10;

    int mBuildType, mBuildID;
    string CityUID = "";

    VirtualCityObject? cityObject => API.Recived.FindVirtualObject(CityUID) as VirtualCityObject;

    /// <param name="varStore">The kind of building, its plot, the city, and the city's object.</param>
    protected override void OnStart(VarStore? varStore)
    {
        if (varStore?.GetCount() > 2) (mBuildType, mBuildID, CityUID) = (varStore.GetInt(0), varStore.GetInt(1), varStore.GetString(2));
        foreach (var change in (EventDefine[])[EventDefine.CityReserves_Change, EventDefine.BuildingRecruitRecord_Change, EventDefine.BuildingRecord_Change, EventDefine.ResourceRecord_Change])
            Listen(change, _ => Shown?.Show(State()));
    }

    protected override void OnPanel(RecruitRedifPanel panel)
    {
        panel.AddEventListener(DispatchEventDefine.PANELEVENT_SHOW, _ => panel.Show(State()));
        panel.On(RecruitRedifPanel.RECRUIT_REDIF, data => OnRecruitRedif(panel, data.GetInt(0)));
    }

    CampState State()
    {
        var soldiers = Recruits.ClassOf(mBuildType);
        var level = cityObject?.GetBuildingRecord?.GetBuildInfoByType(mBuildType)?.mBuildLevel ?? 0;
        var row = API.Serial.GetSerializer<RecruitingRedifSerializer>()?.GetRecruitingredifInfo(mBuildType, level);
        var (reserve, room, faster, cheaper) = (soldiers, cityObject, cityObject?.GetCityResourceRecord) switch
        {
            (0, { } city, var stock) => (city.RedifInfantry, (stock?.MaxRedifInfantry ?? 0) + city.InfRecruitExtLimit, city.InfRecruitSpeedAdd, city.InfRecruitCostRed),
            (1, { } city, var stock) => (city.RedifCavalry, (stock?.MaxRedifCavalry ?? 0) + city.CavRecruitExtLimit, city.CavRecruitSpeedAdd, city.CavRecruitCostRed),
            (2, { } city, var stock) => (city.RedifArcher, (stock?.MaxRedifArcher ?? 0) + city.ArcRecruitExtLimit, city.ArcRecruitSpeedAdd, city.ArcRecruitCostRed),
            _ => (0, 0, 0, 0),
        };
        return new(Recruits.ReserveOf(soldiers), row?.TrainingNum ?? 0, row?.RecruitPerMin ?? 0, reserve, room, faster, cheaper, cityObject?.GetBuildingRecruitRecord?.GetData(mBuildType));
    }

    /// <summary>So many mouths may eat more than grows.</summary>
    void OnRecruitRedif(RecruitRedifPanel panel, int count)
    {
        if (API.DataService.Running<ResourceInfoService>()?.GetResource(ResType.RESOURCE_TYPE_CROP) is not { } crop) return;
        var all = count + RedifInfo.All().Sum(static city => Enumerable.Range(0, 3).Select(city.Of).Sum(static kind => kind.RedifCount + kind.RedifNum));
        var eaten = Math.Min(Math.Max(0, all - FedByTheLand), count) / EatersOfOneCrop;
        if (crop.nIncrement < eaten + crop.mHourConsume) Spending.Ask(API.Text.GetUIString("RecruitRedifPanelPrompt"), () => State().Busy, Send);
        else Send();

        void Send()
        {
            Spending.Send(panel.TrainButton, () => State().Busy,
                () => Helper.Net.SendCustom(ClientMsgDefine.CLIENT_CUSTOMMSG_REDIF, VarStores.Of((int)C2S_RECRUIT_SUB.C2S_SUB_MSG_RECRUIT, mBuildType, CityUID, count)));
            API.Sound.PlayUIAudio("UI_Recruit");
        }
    }
}
