using static Ordovan.GameLogic.Service.AllianceService;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window that lets the player declare war for a city of another alliance if all conditions are met.
/// </summary>
public sealed class DeclaWarPanelService : AllianceWindowService<DeclaWarPanel>
{
    protected override EAllianceRight? Right => EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP;

    /// <summary>The conditions for a war. Their text keys contain these numbers.</summary>
    public enum DeclaCond
    {
        BeKingdom = 1,
        NoLessThan = 2,
        City2 = 3,
        IsNeighbor = 4,
        NoInvincible = 5,
        DeclaFirstly = 6,
        OnlyOne = 7,
    }

    int mCordX;
    int mCordY;
    string mAllianceName = "";
    string mBuildName = "";

    /// <summary>Whether each condition is met, as far as it is known.</summary>
    public SortedDictionary<DeclaCond, bool> CondDic { get; } = [];

    /// <summary>
    /// Starts the window. Its arguments are the name of the alliance that holds the city, the city's name and its tile.
    /// </summary>
    public override bool Start(VarStore? varStore) => varStore?.GetCount() > 3 && base.Start(varStore);

    protected override void OnStart(VarStore? varStore)
    {
        (mAllianceName, mBuildName, mCordX, mCordY) = (
            varStore!.GetString(0),
            varStore.GetString(1),
            varStore.GetInt(2),
            varStore.GetInt(3)
        );
        CondDic.Clear();
        // Close the list of stratagems too: the choice is only for this declaration.
        AtEnd(static () => API.UIService.Close<StratagemPanelService>());
        Receive<WarConditions>(AllianceAnswers.SC_GUILD_DECL_WAR_CONDITION, OnResponseDeclaWarInfo);
        Receive<AllianceDetails>(AllianceAnswers.SC_GUILD_REQUEST_OTHER_GUILD_INFO, other =>
        {
            if (other.Summary.Name == mAllianceName)
                SetCondValue(DeclaCond.NoLessThan, other.State >= API.Role.GuildState);
        });
        // The war would be against the alliance that holds the city. Close the window if the city changes hands.
        var holder = Holder();
        FollowBuilding(mCordX, mCordY, () =>
        {
            holder ??= Holder();
            if (Holder() == holder)
            {
                AskForConditions();
                return;
            }
            API.CommonUI.ShowSystemText(API.Text.GetUIString("UIWar_HolderGone", mAllianceName, mBuildName));
            Dismiss();
        });
        Request(AskForConditions);
        // Ask again when a change may affect the conditions: the state of either alliance, the neighbouring cities or
        // their other wars.
        Follow(RolePropertyManager.GUILDSTATE, () =>
        {
            CalcData();
            AskForConditions();
        });
        FollowMembers(AskForConditions);
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_REGION, _ => AskForConditions());
    }

    void AskForConditions()
    {
        if (mAllianceName != API.Role.GuildName)
            Helper.Net.Send(AllianceOrders.CS_GUILD_REQUEST_GUILD_RELATION, new WideText(mAllianceName));
        Helper.Net.Send(AllianceOrders.CS_GUILD_REQUEST_PVP_CONDITION, mCordX, mCordY);
    }

    string? Holder() => WorldMapManager.Instance.WorldBuild.GetBuildInfo(mCordX, mCordY)?.AllianceName;

    protected override void OnPanel(DeclaWarPanel panel)
    {
        panel.On(DeclaWarPanel.DECLA_WAR, () =>
            Helper.Net.Send(AllianceOrders.CS_GUILD_REQUEST_PVP_START, mCordX, mCordY)
        );
        panel.On(DeclaWarPanel.STRATAGEM, data =>
            Helper.Net.Send(
                (StratagemOrders)data.GetInt(0),
                new WideText(mAllianceName),
                mCordX,
                mCordY,
                data.GetInt(1),
                data.GetInt(2)
            )
        );
    }

    protected override void OnShown(DeclaWarPanel panel)
    {
        panel.ShowBuildName(mBuildName);
        CalcData();
    }

    public void SetStratagem(int stratagemID) => Shown?.SetStratagem(stratagemID);

    public void SetRandomStratagem() => Shown?.SetRandomStratagem();

    /// <summary>Fills in the conditions that the client can check by itself.</summary>
    void CalcData()
    {
        if (
            WorldMapManager.Instance.WorldBuild.GetBuildInfo(mCordX, mCordY) is { } build
            && !CondDic.ContainsKey(DeclaCond.NoInvincible)
        )
            CondDic[DeclaCond.NoInvincible] = !build.bProtectSCity;
        SetCondValue(DeclaCond.BeKingdom, API.Role.GuildState >= NationRanks.Kingdom);
    }

    void SetCondValue(DeclaCond cond, bool v)
    {
        CondDic[cond] = v;
        Shown?.Show(CondDic, mBuildName);
    }

    void OnResponseDeclaWarInfo(WarConditions conditions)
    {
        if ((conditions.X, conditions.Y) != (mCordX, mCordY))
            return;
        CondDic[DeclaCond.OnlyOne] = conditions.Declared == 0;
        CondDic[DeclaCond.City2] = conditions.DeclaredOnEnemyToday < WarHours.MostADay;
        CondDic[DeclaCond.DeclaFirstly] = !conditions.IsContested;
        CondDic[DeclaCond.IsNeighbor] = conditions.IsNeighbour;
        SetCondValue(DeclaCond.NoInvincible, !conditions.HasTruce);
    }
}
