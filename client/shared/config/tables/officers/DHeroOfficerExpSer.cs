namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>
/// The requirements for the officers of the city: their levels, their offices and the jobs they learn.
/// </summary>
public sealed class DHeroOfficerExpSer : XmlSerializer<DHeroOfficerExpInfo>, ITableFile
{
    public static string FileName => "OfficerExp";

    protected override DHeroOfficerExpInfo Read(XMLNode row) => new(row);

    public DHeroOfficerExpInfo? GetData() => mArrays.At(0);

    /// <summary>Returns what a hero needs to learn a job, or null if there is no such job.</summary>
    public DHeroOfficerExpInfo.AssistPolicyCondition? GetAssistCond(int assistJob) =>
        GetData()?.GetAssistCond(assistJob);

    /// <summary>Returns the castle level that a post requires.</summary>
    public int GetNeedCityLevel(int officerId) => GetData()?.GetNeedCityLevel(officerId) ?? 100;

    /// <summary>Returns the text key of an officer's greeting, or an empty text.</summary>
    public string GetFirstChat(int job, int officerId) => GetData()?.GetFirstChat(job, officerId) ?? "";
}

/// <summary>The only row of the table, with four lists.</summary>
public sealed class DHeroOfficerExpInfo(XMLNode row) : DInfoBase
{
    /// <summary>The experience that each officer level requires.</summary>
    public MaxExpInfo[] MaxExpInfoArr { get; } = List(row, "MaxExpInfo", "UnitME", entry => new MaxExpInfo(entry));

    /// <summary>The castle level that each post requires.</summary>
    public AssistJobCondition[] AssistJobCondArr { get; } =
        List(row, "OpenCond", "UnitOC", entry => new AssistJobCondition(entry));

    /// <summary>What a hero needs to learn each job.</summary>
    public AssistPolicyCondition[] AssistPolicyCondArr { get; } =
        List(row, "LearnCond", "SelJob", entry => new AssistPolicyCondition(entry));

    /// <summary>
    /// The officer level that each listed player level allows. Player levels in between allow one less than the next
    /// entry.
    /// </summary>
    public AssistPLevelToOLevel[] AssistPLevelToOLevelArr { get; } =
        List(row, "PLevelToOLevel", "UnitPO", entry => new AssistPLevelToOLevel(entry));

    /// <summary>Returns the castle level that a post requires, or 0 if there is no such post.</summary>
    public int GetNeedCityLevel(int officerId) =>
        Array.Find(AssistJobCondArr, post => post.OfficerID == officerId)?.NeedCityLevel ?? 0;

    public string GetFirstChat(int job, int officerId) =>
        Array.Find(AssistJobCondArr, post => post.AssistJob == job && post.OfficerID == officerId)?.FirstChat ?? "";

    public AssistPolicyCondition? GetAssistCond(int assistJob) =>
        Array.Find(AssistPolicyCondArr, price => price.AssistJob == assistJob);

    /// <summary>Returns whether this officer level is the highest one.</summary>
    public bool IsOfficeLvLimit(int officeLv) =>
        AssistPLevelToOLevelArr.Length > 0 && officeLv >= AssistPLevelToOLevelArr[^1].OfficerLevel;

    /// <summary>
    /// Returns the highest officer level for a player level. From the last entry on there is no limit.
    /// </summary>
    public int GetOfficeLvMaxByPlayerLv(int playerLv)
    {
        var steps = AssistPLevelToOLevelArr;
        if (steps.Length == 0)
            return 0;
        if (playerLv >= steps[^1].PlayerLevel)
            return int.MaxValue;
        var step = Array.Find(steps, s => s.PlayerLevel >= playerLv)!;
        return step.PlayerLevel == playerLv ? step.OfficerLevel : step.OfficerLevel - 1;
    }

    /// <summary>
    /// Returns the player level that unlocks an officer level, or 0 if the officer level is above the last one in the
    /// table.
    /// </summary>
    public int UnlockOfficeLvNeedPlayerLv(int officeLv)
    {
        var steps = AssistPLevelToOLevelArr;
        var index = Array.FindIndex(steps, step => step.OfficerLevel >= officeLv);
        if (index < 0)
            return 0;
        return index == 0 || steps[index].OfficerLevel == officeLv
            ? steps[index].PlayerLevel
            : steps[index - 1].PlayerLevel + 1;
    }

    static T[] List<T>(XMLNode row, string list, string entry, Func<XMLNode, T> read) =>
        row.GetNodeList(list) is [var first, ..] ? Children(first, entry, read) : [];

    /// <summary>The experience for one officer level.</summary>
    public sealed class MaxExpInfo(XMLNode row) : DInfoBase
    {
        /// <summary>The experience between the previous level and this one.</summary>
        public int MaxExp { get; } = Int(row, "@MaxExp");
    }

    /// <summary>The requirements of one office.</summary>
    public sealed class AssistJobCondition(XMLNode row) : DInfoBase
    {
        /// <summary>The job that the officer needs for the post.</summary>
        public int AssistJob { get; } = Int(row, "@AssistJob");

        /// <summary>The number of the post.</summary>
        public int OfficerID { get; } = Int(row, "@OfficerID");

        /// <summary>The castle level from which the post exists.</summary>
        public int NeedCityLevel { get; } = Int(row, "@NeedCityLevel");

        /// <summary>The text key of what the officer says first.</summary>
        public string FirstChat { get; } = Text(row, "@FirstChat");
    }

    /// <summary>What a hero needs to learn a job.</summary>
    public sealed class AssistPolicyCondition(XMLNode row) : DInfoBase
    {
        /// <summary>The job to learn, as in AssistJobType.</summary>
        public int AssistJob { get; } = Int(row, "@AssistJob");

        /// <summary>The price of learning the job, in copper.</summary>
        public int NeedCoppre { get; } = Int(row, "@NeedCoppre");

        /// <summary>The politics that the hero must have to learn the job.</summary>
        public int NeedPolicy { get; } = Int(row, "@NeedPolicy");
    }

    /// <summary>The highest officer level for one player level.</summary>
    public sealed class AssistPLevelToOLevel(XMLNode row) : DInfoBase
    {
        public int PlayerLevel { get; } = Int(row, "@PlayerLevel");

        /// <summary>The highest level that officers of a player with this level can reach.</summary>
        public int OfficerLevel { get; } = Int(row, "@OfficerLevel");
    }
}
