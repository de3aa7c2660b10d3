namespace Ordovan.GameLogic.Service;

// Handles changes: who holds the areas, how the alliances are related, and which style the players' cities have.
public sealed partial class WorldRegionService
{
    const string DelaySavePlayerStyleFileHandler = nameof(DelaySavePlayerStyleFileHandler);
    const float StyleSaveDelay = 3;

    /// <summary>
    /// The relations of the player's alliance to other alliances, by their names. Those without a relation can be
    /// missing.
    /// </summary>
    readonly Dictionary<string, eGuideRelation> mRelationDic = [];

    /// <summary>The styles of the players' cities by the players' uids.</summary>
    readonly Dictionary<string, int> mPlayerStyleDic = [];

    /// <summary>Whether the server has sent the relations between the player's alliance and others.</summary>
    bool bUpdateRelation;

    // ---------- lookups

    /// <summary>Returns who holds an area, or null if nobody does.</summary>
    public RegionState? HolderOf(int area) => Holders.GetValueOrDefault(area);

    /// <summary>Returns whether an area belongs to the player, their alliance, somebody else or nobody.</summary>
    public RegionAds HeldBy(int area) => HolderOf(area)?.HeldBy ?? RegionAds.None;

    /// <summary>Returns whether the player or their alliance holds an area.</summary>
    public bool IsHeldByOwnSide(int area) => HeldBy(area) is RegionAds.Mine or RegionAds.Ally;

    /// <summary>Returns the relation between the player's alliance and another one.</summary>
    public eGuideRelation GetRelationByAllianceName(string name)
    {
        if (name.Length == 0)
            return eGuideRelation.GUILD_RELATION_NULL;
        return name == API.Role.GuildName ? eGuideRelation.GUILD_RELATION_SELF : mRelationDic.GetValueOrDefault(name);
    }

    /// <summary>Returns the style that a player has chosen for their cities, or null while it is unknown.</summary>
    public int? GetStyle(string playerUID)
    {
        if (playerUID == API.Role.UniqueId)
            return API.Role.OuterCityStyle;
        return mPlayerStyleDic.TryGetValue(playerUID, out var style) ? style : null;
    }

    /// <summary>
    /// Stores the style that a player has chosen for their cities. A moment later all styles are saved to a file.
    /// </summary>
    public void SetPlayerStyleData(string playerUID, int playerStyle)
    {
        if (mPlayerStyleDic.TryGetValue(playerUID, out var oldStyle) && oldStyle == playerStyle)
            return;
        mPlayerStyleDic[playerUID] = playerStyle;
        if (!Helper.Timer.ResetDuration(DelaySavePlayerStyleFileHandler, StyleSaveDelay))
            Helper.Timer.CreateNormalTimer(DelaySavePlayerStyleFileHandler, StyleSaveDelay, SaveStyles);
    }

    void SaveDueStyles()
    {
        if (!Helper.Timer.IsHaveTimer(DelaySavePlayerStyleFileHandler))
            return;
        Helper.Timer.DestroyTimer(DelaySavePlayerStyleFileHandler);
        SaveStyles(varStore: null);
    }

    void SaveStyles(VarStore? varStore) => mSecretMsg.NewSavePlayerStyleFile(mPlayerStyleDic);

    // ---------- changes

    /// <summary>Sets the new holder of an area. Without a holder the area becomes free.</summary>
    public void ChangeHolder(RegionState regionState)
    {
        SetHolder(regionState);
        Tile.RepaintLine();
    }

    void SetHolder(RegionState state)
    {
        if (state.HeldBy == RegionAds.None)
            Holders.Remove(state.AreaID);
        else
            Holders[state.AreaID] = state;
        SetAreaUIAtlas(state);
        UpdateAreaBlock(state.AreaID);
        API.Event.Send(EventDefine.Region_State_Change, VarStores.Of(state));
    }

    void ReceiveChanges()
    {
        Receive<AreaHolder>(RegionAnswers.SC_SUB_MSG_UPDATE_REGION, holder =>
            ChangeHolder(new(holder.Area, holder.Player, holder.Alliance))
        );
        Receive<RelationChanges>(RegionAnswers.SC_SUB_MSG_INIT_RELATION, changes =>
        {
            UpdateRelations(changes);
            bUpdateRelation = true;
            InitData();
        });
        Receive<RelationChanges>(RegionAnswers.SC_SUB_MSG_UPDATE_RELATION, changes =>
        {
            UpdateRelations(changes);
            SetAreaUIAtlas();
            API.Event.Send(EventDefine.Region_Relation_State_Change);
        });
    }

    void QueryRelations()
    {
        if (!bUpdateRelation)
            Helper.Net.Send(AllianceOrders.CS_GUILD_QUERY_INIT_RELATION_INFO);
    }

    void UpdateRelations(RelationChanges changes)
    {
        foreach (var change in changes.Relations)
        {
            var name = change.Alliance.Trim();
            if (name.Length == 0)
                LogHelper.LogError("GuideName is NULL at WorrldRegionService.OnReceiveUpdateRelation()");
            else
                mRelationDic[name] = change.Relation;
        }
    }

    /// <summary>
    /// Requests the relations again after the player has joined or left an alliance, because friends and enemies are
    /// different now.
    /// </summary>
    void OnGuildChange()
    {
        mRelationDic.Clear();
        bUpdateRelation = false;
        if (isViewReady)
            QueryRelations();
        InitData();
    }
}
