namespace Ordovan.GameLogic.Event;

/// <summary>The events of the global event bus, which any part of the client can send and listen to.</summary>
public enum EventDefine
{
    /// <summary>The program was paused or resumed. Value: whether it is paused.</summary>
    ApplicationPause_Change = 32,

    /// <summary>The console of the game's staff gets a new line. Value: the text.</summary>
    GM_Command,

    /// <summary>Asks for another scene. Values: its SceneType, and arguments for the scene.</summary>
    Scene_Switch,

    /// <summary>Asks for another city while a city is shown. Values as for Scene_Switch.</summary>
    Scene_Switch_C2C,

    /// <summary>
    /// A scene has started, or couldn't start. Values: its SceneType, whether it started. For the city, the second
    /// value is false even after a normal start. Nothing listens to this event yet.
    /// </summary>
    Scene_Switch_Result,

    /// <summary>Not in use: the client is waiting for data from the server.</summary>
    Wait_Server_Data,

    /// <summary>The player has chosen a server before the login. Value: the server.</summary>
    Choose_Server,

    /// <summary>
    /// An army has set out, or a march has come into the player's view. Can be sent again for the same march.
    /// Value: the march.
    /// </summary>
    March_Create,

    /// <summary>A march has changed. Value: the march.</summary>
    March_Update,

    /// <summary>A march has ended, or is no longer in the player's view. Value: the march.</summary>
    March_Destroy,

    /// <summary>The player has chosen an army on the main screen, and the map shows it.</summary>
    March_GotoPos,

    /// <summary>The map has drawn a march again, or removed it. Value: the march.</summary>
    March_UpdateUI,

    /// <summary>An army that stands on the map has appeared or changed.</summary>
    ArmyPos_Create,

    /// <summary>An army no longer stands on its tile.</summary>
    ArmyPos_Destroy,

    /// <summary>
    /// Not in use: lets the map show a tile. Values: x, y. Call <see cref="WorldMapManager.MoveTo"/>
    /// instead.
    /// </summary>
    WorldMap_GotoPos,

    /// <summary>The player has chosen a city on the main screen, and the map shows it. Values: x, y.</summary>
    WorldMap_GotoCityByPos,

    /// <summary>Not in use: the client has corrected its clock.</summary>
    Correct_Time,

    /// <summary>The main screen has appeared. Nothing listens to this event yet.</summary>
    MainPanelIsShow,

    /// <summary>Not in use: a red point on the main screen has changed.</summary>
    Main_RedTipper,

    /// <summary>The player's main city or one of their branch cities has changed.</summary>
    CityRecord_Change,

    /// <summary>One of the player's outposts has changed.</summary>
    ExtraCityRecord_Change,

    /// <summary>An area of the map has another holder, or its state has changed.</summary>
    Region_State_Change,

    /// <summary>
    /// All areas of the map were updated, for example because the relations of the player's alliance have arrived.
    /// </summary>
    Region_State_All_Change,

    /// <summary>The relations between the player's alliance and others have changed.</summary>
    Region_Relation_State_Change,

    /// <summary>Not in use: the locally saved data about the holders of areas have been loaded.</summary>
    Region_State_Local_Load_Complete,

    /// <summary>The player's resources have changed.</summary>
    ResourceRecord_Change,

    /// <summary>One of the player's armies has changed.</summary>
    ArmyInfoDataView_Change,

    /// <summary>One of the player's heroes has changed.</summary>
    GeneralInfoDataView_Change,

    /// <summary>The items in the player's bag have changed.</summary>
    MaterialInfoDataView_Change,

    /// <summary>Not in use: the portraits that the player can use have changed.</summary>
    HeadRecord_Change,

    /// <summary>The friend requests have changed. Value: whether there are any.</summary>
    FriendApplyRecord_Change,

    /// <summary>The player has clicked a person or an object in the city. Values: its kind, the object.</summary>
    BuildOnClick,

    /// <summary>The player has clicked the city's ground, where nothing stands.</summary>
    BuildBackGroudClick,

    /// <summary>
    /// A building crew in one of the player's cities has changed, for example because it has finished its work.
    /// </summary>
    BuildQueueRecord_Change,

    /// <summary>A building in one of the player's cities has changed.</summary>
    BuildingRecord_Change,

    /// <summary>A building has become busy or idle. Values: its type, what it does now.</summary>
    OnBuildState_Change,

    /// <summary>A region of the city was unlocked, or its state has changed.</summary>
    UnLockAreaRecord_Change,

    /// <summary>A plot of the city was unlocked. Nothing listens to this event yet.</summary>
    UnLockChunkRecord_Change,

    /// <summary>Not in use: the tax decrees have changed.</summary>
    TaxationDecreeRecord_Change,

    /// <summary>The offers of the city's market have changed.</summary>
    MarketGoodRecord_Change,

    /// <summary>Not in use: the taxes that the player can collect have changed.</summary>
    TaxationGetRecord_Change,

    /// <summary>Lets the city show a new building. Values: plot, type of the building.</summary>
    CreatBuild,

    /// <summary>Lets the city show a new empty plot. Value: its id.</summary>
    CreatChunk,

    /// <summary>The training of reserves in a camp has changed.</summary>
    BuildingRecruitRecord_Change,

    /// <summary>
    /// A field was added to the player's list of fields, or removed from it. Also sent for each field when the list
    /// is first read. Value: the number of fields.
    /// </summary>
    PlayerGridRecord_Change,

    /// <summary>The player's money has changed.</summary>
    CapitalRecord_Change,

    /// <summary>Not in use: the view of the city has moved.</summary>
    InnerCityCameraScroll,

    /// <summary>
    /// Plays the same or another battle while a battle is on the screen. Value: the battle to play.
    /// </summary>
    Fight_Replay,

    /// <summary>Ends the battle on the screen.</summary>
    Fight_Stop,

    /// <summary>Shows or hides the names of the teams in a battle.</summary>
    Fight_Change_ShowName,

    /// <summary>Speeds up the battle on the screen.</summary>
    Fight_Add_Speed,

    /// <summary>Slows down the battle on the screen.</summary>
    Fight_Slow_Speed,

    /// <summary>Pauses or resumes the battle on the screen.</summary>
    Fight_Pause,

    /// <summary>The battle on the screen is over, and its result is shown. Nothing listens to this event yet.</summary>
    Fight_End,

    /// <summary>
    /// A battle report has arrived, and the player can see the place of the battle on the map. Value: the report.
    /// </summary>
    Fight_Result,

    /// <summary>The player has closed the window with the result of a battle.</summary>
    Fight_Result_Close,

    /// <summary>Lets the map show how a fight ended. Value: place and result.</summary>
    Fight_Result_Show_Effect,

    /// <summary>The client has logged in to the chat server. Nothing listens to this event yet.</summary>
    LoginChatServerSuccess,

    /// <summary>
    /// A chat channel gets a message: a new or earlier one from the chat server, or a system message. Values: the
    /// message, and whether it was sent before the player entered the channel's room.
    /// </summary>
    OnReceiveNormalChatMsg,

    /// <summary>
    /// A letter or a private message has arrived, changed or disappeared. The values depend on what has happened, and
    /// no listener needs them.
    /// </summary>
    MailRecord_Change,

    /// <summary>The chat window shows a channel, which can be the same as before. Value: the channel.</summary>
    OnChatChannelChange,

    /// <summary>A private message has arrived, or the player's own one was delivered. Value: the message.</summary>
    OnReceiveSecretMsg,

    /// <summary>
    /// Not in use: the player has read private messages. <see cref="MailRecord_Change"/> is sent instead.
    /// </summary>
    OnCheckSecretMsg,

    /// <summary>The private messages that the player missed have arrived. Value: the messages.</summary>
    OnReceiveOffLineSecretMsg,

    /// <summary>The chat server has answered a question about a player. Nothing listens to this event yet.</summary>
    OnChatPlayerInfoChange,

    /// <summary>One of the player's tasks has changed.</summary>
    OnTaskRecordChange,

    /// <summary>The player has received a reward, for example for a task.</summary>
    OnCommitTaskSuccess,

    /// <summary>An affair for the player to decide has appeared, changed or disappeared. Value: the affair.</summary>
    OnDailyAffairsRecordChange,

    /// <summary>A daily task has changed. Value: the task.</summary>
    OnVitalityTaskRecordChange,

    /// <summary>The red point for tasks may have changed.</summary>
    OnTaskRedPointChange,

    /// <summary>The red point for the tasks of the first seven days may have changed.</summary>
    OnTaskLoginRedPointChange,

    /// <summary>
    /// A red point has appeared or disappeared, or was checked for the first time. Values: its type, whether it is
    /// shown.
    /// </summary>
    OnRedPointChange,

    /// <summary>
    /// The number in a red point has changed, or was counted for the first time. Values: its type, the number.
    /// </summary>
    RedPointNumChange,

    /// <summary>Asks for a new connection to the chat server, because the old one is lost.</summary>
    ConnetChatServer,

    /// <summary>
    /// Not in use: starts a common action, such as writing a mail. Values: its number, its arguments.
    /// </summary>
    OnCommonButtonClick,

    /// <summary>An army on the way to unlock a region of the city has changed.</summary>
    OnUnlockLineRecordChange,

    /// <summary>One of the player's own armies in a city has changed.</summary>
    OnCityArmyRecordChange,

    /// <summary>An army that defends a city but lives elsewhere has changed.</summary>
    OnTranferArmyRecordChange,

    /// <summary>The production or the storage limits of a city have changed.</summary>
    OnCityBaseResChange,

    /// <summary>Not in use: the tables for the city are being loaded.</summary>
    OnInnerCityConfigLoadintg,

    /// <summary>The clouds of a scene change have opened, and the new scene is visible.</summary>
    OnEffectPlayCompleteReverse,

    /// <summary>Not in use: the player has clicked a marching army.</summary>
    OnClickMarchArmy,

    /// <summary>The people in the city have been created. Nothing listens to this event yet.</summary>
    OnInnerNpcLoadComplete,

    /// <summary>
    /// The player has clicked a tile of the world map, or the window of the selected tile was refreshed.
    /// </summary>
    OnClickTile,

    /// <summary>The server has sent the current era and its progress.</summary>
    OnWorldTrendChange,

    /// <summary>Not in use: a reward for a challenge has changed.</summary>
    OnGernalRewardChange,

    /// <summary>The player has entered a chat room. Value: the channel.</summary>
    OnEnterChatRoom,

    /// <summary>An offer of the exploit shop has changed.</summary>
    OnFeatsChange,

    /// <summary>An offer of the arena shop has changed.</summary>
    OnIntergralChange,

    /// <summary>The ranking server has answered.</summary>
    OnReceiveRankChange = 178,

    /// <summary>The player's data has arrived, and they enter the game. Nothing listens to this event yet.</summary>
    On_ROLE_INIT,

    /// <summary>
    /// The player's data was replaced, for example after a reconnect. Nothing listens to this event yet.
    /// </summary>
    On_ROLE_REST,

    /// <summary>The player leaves the game, and their data is removed.</summary>
    On_ROLE_REMOVE,

    /// <summary>An achievement has changed. Value: the achievement.</summary>
    OnAchievementUpdate,

    /// <summary>Not in use: an achievement was removed.</summary>
    OnAchievementDelete,

    /// <summary>
    /// The fog on the map has changed. Values: true and a set of <see cref="UnlockFogAreaInfo"/> for explored land,
    /// false and a single one for land that is covered again.
    /// </summary>
    FogWarStateChange,

    /// <summary>A city, the world map or a battle has been loaded. Value: the SceneType.</summary>
    MainCitySceneServiceLoadCompleteEvent,

    /// <summary>A part of the arena's ranking has arrived. Value: the <see cref="ArenaRanking"/>.</summary>
    ArenaRankDataBack,

    /// <summary>
    /// The player's armies in the arena and their opponents have arrived. Value: <see cref="ArenaLists"/>, or <see
    /// cref="ArenaClosed"/> if the player can't fight now.
    /// </summary>
    BattleArenaArmyInfoBack,

    /// <summary>
    /// A fight in the arena has ended, or the player has bought soldiers there. Value: the <see cref="ArenaResult"/>.
    /// </summary>
    BattleArenaStartResult,

    /// <summary>The list of arena reports has arrived.</summary>
    ArenaReportListBack,

    /// <summary>The details of an arena report have arrived.</summary>
    ArenaBattleReportItemDetailDataBack,

    /// <summary>The player has signed up for the arena.</summary>
    ArenaBattleSignUpResultBack,

    /// <summary>The player has collected a reward of the arena.</summary>
    ArenaBattleGetRewardBack,

    /// <summary>Not in use: the player's state in today's arena has changed.</summary>
    ArenaBattleTodayStatus,

    /// <summary>Not in use: the player's state in tomorrow's arena has changed.</summary>
    ArenaBattleTommorrowStatus,

    /// <summary>The arena has opened or closed, or its next phase has begun.</summary>
    ArenaBattleTimeState,

    /// <summary>
    /// Sent every second, not only for the ruins. Values: the current SpecialEvent, the seconds until its next phase,
    /// and the service that knows the score of the alliance's war.
    /// </summary>
    RuinsBattleOpenEvent,

    /// <summary>
    /// The player has clicked a hero in the formation editor, or in the window where heroes train. Value: the hero.
    /// </summary>
    OnClickGeneral,

    /// <summary>
    /// The player has entered the game after the login, and has a city. Not sent after a reconnect.
    /// </summary>
    EnterGameSuccess,

    /// <summary>Not in use: the recording of the screen was started or stopped.</summary>
    Recording_Switch,

    /// <summary>
    /// The token for push notifications has arrived. Only sent in the edition for the store of Windows.
    /// </summary>
    NoticeToken,

    /// <summary>Not in use: a text that was typed outside of the game has arrived.</summary>
    UWPChatText,

    /// <summary>The player has changed how strongly the screen warns of attacks.</summary>
    BattleAlert_Change = Reserved_Message_Define_0,

    /// <summary>
    /// The work that an officer offers has changed, or the skills that a hero has in their profession.
    /// </summary>
    AssistEvent_Change = Reserved_Message_Define_1,

    /// <summary>Buildings of other players have arrived. Values: their number, the buildings.</summary>
    OtherBuildings_Received = Reserved_Message_Define_2,

    /// <summary>The portraits that the player owns have changed.</summary>
    PortraitPhotos_Change = Reserved_Message_Define_3,

    /// <summary>The player has changed how far they can see in the city.</summary>
    CityViewDistance_Change = Reserved_Message_Define_4,

    /// <summary>A battle report was saved or is no longer saved. Values: its id, whether it is saved.</summary>
    Report_Collected = Reserved_Message_Define_5,

    /// <summary>A list of battle reports has arrived, or the player's own reports have changed.</summary>
    Reports_Received = Reserved_Message_Define_6,

    /// <summary>The earlier fights of a march have arrived. Value: the id of its last battle.</summary>
    SubReports_Received = Reserved_Message_Define_7,

    /// <summary>The details of a battle report have arrived. Value: the details.</summary>
    ReportDetail_Received = Reserved_Message_Define_8,

    /// <summary>The size of the window or the screen has changed.</summary>
    ScreenSize_Change = Reserved_Message_Define_9,

    /// <summary>The data of a singularity, a special place on the map, has arrived.</summary>
    Singularity_Received = Reserved_Message_Define_10,

    /// <summary>An army on the map has appeared, changed or disappeared.</summary>
    ArmiesOnTile_Change = Reserved_Message_Define_11,

    /// <summary>A window has an additional text for the conversation beside it. Value: the text.</summary>
    Dialogue_Text = Reserved_Message_Define_12,

    /// <summary>A service has started or stopped. Values: its class, its new state.</summary>
    ServiceState_Change = Reserved_Message_Define_13,

    /// <summary>A part of a window has opened or closed. Values: its class, its new state.</summary>
    PartState_Change = Reserved_Message_Define_14,

    /// <summary>Not in use: a service has started for the first time.</summary>
    Service_FirstRun = Reserved_Message_Define_15,

    /// <summary>A bond between heroes has changed.</summary>
    HeroBond_Change = Reserved_Message_Define_16,

    /// <summary>The warnings about attacks on the alliance have changed.</summary>
    AllianceNotice_Change = Reserved_Message_Define_17,

    /// <summary>An army has got or lost an order that it repeats by itself.</summary>
    AutoArmyRecord_Change = Reserved_Message_Define_18,

    /// <summary>A new day has begun on the server, so its daily offers are available again.</summary>
    Day_Begun = Reserved_Message_Define_19,

    /// <summary>A conversation goes on after the server's answer. Values: the next step, its state.</summary>
    DialogueNode_Change = Reserved_Message_Define_20,

    /// <summary>The server has accepted the login. Values: those of its answer.</summary>
    Login_Reply = Reserved_Message_Define_21,

    /// <summary>
    /// The server has sent an error, for example because it refused the login or a new role's name. Value: the error
    /// code.
    /// </summary>
    Login_Error = Reserved_Message_Define_22,

    /// <summary>A tile of the map has changed, for example because of a new building on it. Values: x, y.</summary>
    Place_Change = Reserved_Message_Define_23,

    /// <summary>The translation of a text has changed its state.</summary>
    Translation_Change = Reserved_Message_Define_24,

    /// <summary>The chat server has sent a translation. Value: the <see cref="TranslatedText"/>.</summary>
    Translation_Received = Reserved_Message_Define_25,

    /// <summary>The chat server has refused a request. Value: the <see cref="ChatError"/>.</summary>
    Chat_Error = Reserved_Message_Define_26,

    /// <summary>The reserves of a city, which are soldiers without an army, have changed.</summary>
    CityReserves_Change = Reserved_Message_Define_27,

    /// <summary>The player may have entered or left the tutorial.</summary>
    Tutorial_Change = Reserved_Message_Define_28,

    /// <summary>The window of a tile or a treasure on the map has closed.</summary>
    TilePanel_Closed = Reserved_Message_Define_30,

    /// <summary>A window was opened, but may still be loading. Values: its class, the window.</summary>
    Panel_Shown = Reserved_Message_Define_31,

    // Reserved numbers. Most of them have a name above.
    Reserved_Message_Define_0 = 0,
    Reserved_Message_Define_1,
    Reserved_Message_Define_2,
    Reserved_Message_Define_3,
    Reserved_Message_Define_4,
    Reserved_Message_Define_5,
    Reserved_Message_Define_6,
    Reserved_Message_Define_7,
    Reserved_Message_Define_8,
    Reserved_Message_Define_9,
    Reserved_Message_Define_10,
    Reserved_Message_Define_11,
    Reserved_Message_Define_12,
    Reserved_Message_Define_13,
    Reserved_Message_Define_14,
    Reserved_Message_Define_15,
    Reserved_Message_Define_16,
    Reserved_Message_Define_17,
    Reserved_Message_Define_18,
    Reserved_Message_Define_19,
    Reserved_Message_Define_20,
    Reserved_Message_Define_21,
    Reserved_Message_Define_22,
    Reserved_Message_Define_23,
    Reserved_Message_Define_24,
    Reserved_Message_Define_25,
    Reserved_Message_Define_26,
    Reserved_Message_Define_27,
    Reserved_Message_Define_28,
    Reserved_Message_Define_29,
    Reserved_Message_Define_30,
    Reserved_Message_Define_31,

    // ---------- not in use

    // The server's answers about alliances. Windows receive them directly, and some of these events are never sent.
    SC_GUILD_APPLY_RESULT = 121,
    SC_GUILD_CANCEL_APPLY,
    SC_GUILD_ACCEPT_RESULT,
    SC_GUILD_REFUSE_RESULT,
    SC_GUILD_GUILD_INFO,
    SC_GUILD_MEMBER_LIST,
    SC_GUILD_APPLY_LIST,
    SC_GUILD_NOTICE_RESULT,
    SC_GUILD_QUIT_RESULT,
    SC_GUILD_FIRE_RESULT,
    SC_GUILD_DISMISS_RESULT,
    SC_GUILD_LEAVE_GUILD,
    SC_GUILD_ASSIGN_POS,
    SC_GUILD_CREATE_POS,
    SC_GUILD_DELETE_POS,
    SC_GUILD_BE_ASSIGN_POS,
    SC_GUILD_LEAVE_POS_RESULT,
    SC_GUILD_EXPEL_POS_RESULT,
    SC_GUILD_BE_EXPEL_POS,
    SC_GUILD_MODIFY_PRIV,
    SC_GUILD_BE_MODIFY_PRIV,
    SC_GUILD_REPLACE_POS_RESULT,
    SC_GUILD_BE_REPLACE_POS,
    SC_GUILD_GET_REPLACE_POS,
    SC_GUILD_BECOME_GROUP_LEADER,
    SC_GUILD_BE_REPLACE_GROUP_LEADER,
    SC_GUILD_BE_MOVE_TO_GROUP_RESULT,
    SC_GUILD_BE_MOVE_TO_GROUP,
    SC_GUILD_BE_MOVE_OUT_GROUP_RESULT,
    SC_GUILD_BE_MOVE_OUT_GROUP,
    SC_GUILD_BE_CLEAR_GROUP,
    SC_GUILD_IDENTITY_CHANGE_RESULT,
    SC_GUILD_IDENTITY_BE_CHANGE,
    SC_GUILD_RESPONSE_POS_INFO,
    SC_GUILD_RESPONSE_POS_RIGHT,
    SC_GUILD_RESPONSE_GROUP_NUM_INFO,
    SC_GUILD_RESPONSE_GROUP_MEM_INFO,
    SC_GUILD_RESPONSE_ASSIGN_POS_INFO,
    SC_GUILD_DEMISE_HEADER,
    SC_GUILD_BE_DEMISE_HEADER,
    SC_GUILD_CANCEL_DEMISE_RESULT,
    SC_GUILD_DEMISE_INFO,
    SC_GUILD_CLEAR_GROUP_RESULT,
    SC_GUILD_RESPONSE_GUILD_LOG,
    SC_GUILD_REQUEST_RELATION_RESULT,
    SC_GUILD_CANCEL_REQUEST_RELATION,
    SC_GUILD_MAKE_RELATION_RESULT,
    SC_GUILD_REFUSE_RELATION_RESULT,
    SC_GUILD_CANCEL_RELATION_RESULT,
    SC_GUILD_REQUEST_GUILD_CITY_INFO,
    SC_GUILD_REQUEST_GUILD_RELATION_INFO,
    SC_GUILD_REQUEST_RELATION_APPLY_INFO,
    SC_GUILD_REQUEST_OTHER_GUILD_INFO,
    SC_GUILD_REQUEST_DEMISE,
    SC_GUILD_CANCEL_DEMISE,
    SC_GUILD_POSITION,
    SC_GUILD_QUERY_GRID,
}
