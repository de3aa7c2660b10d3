namespace Ordovan.GameLogic.Service;

/// <summary>
/// The window that lets the player declare war for a city of another alliance if all conditions are met.
/// </summary>
public sealed class DeclaWarPanelService : AllianceWindowService<DeclaWarPanel>
{
    /// <summary>The city for which the war is to be declared.</summary>
    /// <param name="Alliance">The alliance that holds the city.</param>
    /// <param name="City">The name of the city.</param>
    /// <param name="X">The city's tile, together with <paramref name="Y"/>.</param>
    public sealed record Arguments(string Alliance, string City, int X, int Y);

    protected override EAllianceRight? Right => EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP;

    /// <summary>
    /// The conditions for a war. Their text keys contain these numbers. <see cref="WarRules"/> decides about the first
    /// two, <see cref="WarConditions"/> about the others.
    /// </summary>
    public enum DeclaCond
    {
        /// <summary>The player's alliance is a kingdom or has a higher rank.</summary>
        BeKingdom = 1,

        /// <summary>The other alliance has at least the same rank, such as kingdom, as the player's alliance.</summary>
        NoLessThan = 2,

        /// <summary>The player's alliance hasn't declared too many wars on this enemy today.</summary>
        City2 = 3,

        /// <summary>
        /// The city lies in or beside an area where the player's alliance or its members have a city.
        /// </summary>
        IsNeighbor = 4,

        /// <summary>The city has no truce.</summary>
        NoInvincible = 5,

        /// <summary>The city isn't the target of another war.</summary>
        DeclaFirstly = 6,

        /// <summary>The player's alliance has declared no other war that still runs.</summary>
        OnlyOne = 7,
    }

    int mCordX;
    int mCordY;
    string mAllianceName = "";
    string mBuildName = "";

    /// <summary>Whether each condition is met, as far as it is known.</summary>
    public SortedDictionary<DeclaCond, bool> CondDic { get; } = [];

    public override bool Start(VarStore? varStore) => varStore?.Get<Arguments>() is not null && base.Start(varStore);

    protected override void OnStart(VarStore? varStore)
    {
        (mAllianceName, mBuildName, mCordX, mCordY) = varStore!.Get<Arguments>();
        CondDic.Clear();
        // Close the list of stratagems too: the choice is only for this declaration.
        AtEnd(static () => API.UIService.Close<StratagemPanelService>());
        Receive<WarConditions>(AllianceAnswers.SC_GUILD_DECL_WAR_CONDITION, OnResponseDeclaWarInfo);
        Receive<AllianceDetails>(AllianceAnswers.SC_GUILD_REQUEST_OTHER_GUILD_INFO, alliance =>
        {
            if (alliance.Summary.Name == mAllianceName)
                SetCondValue(DeclaCond.NoLessThan, WarRules.CanBeEnemy(alliance.State, API.Role.GuildState));
        });
        // The war would be against the alliance that holds the city. Close the window if the city changes hands.
        var holder = GetHolder();
        FollowBuilding(mCordX, mCordY, () =>
        {
            // The map may not have known the city when the window opened.
            holder ??= GetHolder();
            if (GetHolder() == holder)
            {
                RequestConditions();
                return;
            }
            API.CommonUI.ShowSystemText(API.Text.GetUIString("UIWar_HolderGone", mAllianceName, mBuildName));
            RequestClose();
        });
        Request(RequestConditions);
        // Ask again when a change may affect the conditions: the state of either alliance, the neighbouring cities or
        // their other wars.
        Follow(RolePropertyManager.GUILDSTATE, () =>
        {
            CalcData();
            RequestConditions();
        });
        FollowAlliance(RequestConditions);
        Receive(ServerMsgDefine.SERVER_CUSTOMMSG_REGION, RequestConditions);
    }

    void RequestConditions()
    {
        if (mAllianceName != API.Role.GuildName)
            AllianceService.AskForDetails(mAllianceName);
        Helper.Net.Send(AllianceOrders.CS_GUILD_REQUEST_PVP_CONDITION, new MapPoint { X = mCordX, Y = mCordY });
    }

    string? GetHolder() => WorldMapManager.Instance.WorldBuild.GetBuildInfo(mCordX, mCordY)?.AllianceName;

    protected override void OnPanel(DeclaWarPanel panel)
    {
        panel.On(DeclaWarPanel.DECLA_WAR, () =>
            Helper.Net.Send(AllianceOrders.CS_GUILD_REQUEST_PVP_START, new MapPoint { X = mCordX, Y = mCordY })
        );
        panel.On<int>(DeclaWarPanel.STRATAGEM, stratagem => Helper.Net.Send(
                StratagemOrders.UseToAttack,
                new UseStratagem
                {
                    Alliance = mAllianceName,
                    X = mCordX,
                    Y = mCordY,
                    IsRandom = stratagem == 0,
                    Stratagem = stratagem,
                }
            ));
    }

    protected override void OnShown(DeclaWarPanel panel)
    {
        panel.ShowBuildName(mBuildName);
        CalcData();
    }

    public void SetStratagem(int stratagemID) => Shown?.SetStratagem(stratagemID);

    public void SetRandomStratagem() => Shown?.SetRandomStratagem();

    /// <summary>
    /// Fills in the conditions that the client knows itself: the rank of the player's alliance, and, until the server
    /// has answered, whether the city is protected.
    /// </summary>
    void CalcData()
    {
        if (WorldMapManager.Instance.WorldBuild.GetBuildInfo(mCordX, mCordY) is { } build)
            CondDic.TryAdd(DeclaCond.NoInvincible, !build.bProtectSCity);
        SetCondValue(DeclaCond.BeKingdom, WarRules.CanDeclare(API.Role.GuildState));
    }

    void SetCondValue(DeclaCond cond, bool isMet)
    {
        CondDic[cond] = isMet;
        Shown?.Show(CondDic, mBuildName);
    }

    /// <summary>Updates the conditions for the war with the server's answer.</summary>
    void OnResponseDeclaWarInfo(WarConditions conditions)
    {
        if ((conditions.X, conditions.Y) != (mCordX, mCordY))
            return;
        CondDic[DeclaCond.OnlyOne] = conditions.HasNoOtherWar;
        CondDic[DeclaCond.City2] = conditions.HasWarsLeftToday;
        CondDic[DeclaCond.DeclaFirstly] = !conditions.IsContested;
        CondDic[DeclaCond.IsNeighbor] = conditions.IsNeighbour;
        SetCondValue(DeclaCond.NoInvincible, !conditions.HasTruce);
    }
}
