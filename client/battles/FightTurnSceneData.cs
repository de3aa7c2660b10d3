namespace Ordovan.GameLogic.UI;

public sealed partial record FightTurnSceneData
{
    /// <summary>The place where the player opened the battle or its report.</summary>
    public enum ReportFrom
    {
        /// <summary>The player opened the report from the list of battle reports.</summary>
        Report_Table = 0,

        /// <summary>The player opened the report from a chat message.</summary>
        World_Chat = 1,

        /// <summary>The player opened the list of reports with the button on the main screen.</summary>
        MainPanel = 2,

        /// <summary>The player clicked the card that appears on the main screen after a fight.</summary>
        MainTips = 3,

        /// <summary>Not in use: the battle has just taken place.</summary>
        BattleOver = 4,

        /// <summary>The player opened the report from the window with the alliance's battles.</summary>
        AliBattle = 5,

        /// <summary>The battle took place in the arena.</summary>
        ArenaBattle = 6,

        /// <summary>The battle is part of a tutorial.</summary>
        GuideBattle = 7,

        /// <summary>
        /// The report opened by itself, because the player didn't win a fight in the city, such as a challenge.
        /// </summary>
        InnerCity = 8,

        /// <summary>
        /// The battle was replayed right after a fight in the city, such as a challenge, or the player opened its
        /// report from the window of the hero challenge.
        /// </summary>
        GeneralChallenge = 9,

        /// <summary>The player opened the report from the window of the formation challenge.</summary>
        FormationChallenge = 10,
    }
}
