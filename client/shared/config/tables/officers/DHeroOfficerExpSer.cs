namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>
/// The levels of heroes in their profession, and the requirements for posts in the city and for learning a profession.
/// </summary>
public sealed class DHeroOfficerExpSer : XmlSerializer<DHeroOfficerExpInfo>, ITableFile
{
    public static string FileName => "OfficerExp";

    /// <summary>A level that no castle reaches.</summary>
    const int Unreachable = 100;

    protected override DHeroOfficerExpInfo Read(XMLNode row) => new(row);

    public DHeroOfficerExpInfo? GetData() => mArrays.At(0);

    /// <summary>Returns what a hero needs to learn a profession, or null if there is no such profession.</summary>
    public DHeroOfficerExpInfo.AssistPolicyCondition? GetAssistCond(int assistJob) =>
        GetData()?.GetAssistCond(assistJob);

    /// <summary>
    /// Returns the castle level that a post requires. This is 0 if there is no such post, and an unreachable level if
    /// the table is empty.
    /// </summary>
    public int GetNeedCityLevel(int officerId) => GetData()?.GetNeedCityLevel(officerId) ?? Unreachable;

    /// <summary>Returns the text key of an officer's greeting, or an empty text.</summary>
    public string GetFirstChat(int job, int officerId) => GetData()?.GetFirstChat(job, officerId) ?? "";
}

/// <summary>The only row of the table, with four lists.</summary>
public sealed class DHeroOfficerExpInfo(XMLNode row) : DInfoBase
{
    /// <summary>The experience that each level in a profession requires.</summary>
    public MaxExpInfo[] MaxExpInfoArr { get; } = List(row, "MaxExpInfo", "UnitME", entry => new MaxExpInfo(entry));

    /// <summary>The castle level that each post requires.</summary>
    public AssistJobCondition[] AssistJobCondArr { get; } =
        List(row, "OpenCond", "UnitOC", entry => new AssistJobCondition(entry));

    /// <summary>What a hero needs to learn each profession.</summary>
    public AssistPolicyCondition[] AssistPolicyCondArr { get; } =
        List(row, "LearnCond", "SelJob", entry => new AssistPolicyCondition(entry));

    /// <summary>The steps for <see cref="ProfessionLevels.HighestFor"/>.</summary>
    public AssistPLevelToOLevel[] AssistPLevelToOLevelArr { get; } =
        List(row, "PLevelToOLevel", "UnitPO", entry => new AssistPLevelToOLevel(entry));

    /// <summary>Returns the castle level that a post requires, or 0 if there is no such post.</summary>
    public int GetNeedCityLevel(int officerId) =>
        Array.Find(AssistJobCondArr, post => post.OfficerID == officerId)?.NeedCityLevel ?? 0;

    public string GetFirstChat(int job, int officerId) =>
        Array.Find(AssistJobCondArr, post => post.AssistJob == job && post.OfficerID == officerId)?.FirstChat ?? "";

    public AssistPolicyCondition? GetAssistCond(int assistJob) =>
        Array.Find(AssistPolicyCondArr, condition => condition.AssistJob == assistJob);

    /// <summary>Returns whether this is the highest level that a hero can ever have in their profession.</summary>
    public bool IsOfficeLvLimit(int officeLv) =>
        AssistPLevelToOLevelArr.Length > 0 && officeLv >= AssistPLevelToOLevelArr[^1].OfficerLevel;

    /// <inheritdoc cref="ProfessionLevels.HighestFor"/>
    public int GetOfficeLvMaxByPlayerLv(int playerLv) =>
        ProfessionLevels.HighestFor(
            playerLv,
            Array.ConvertAll(AssistPLevelToOLevelArr, static step => (step.PlayerLevel, step.OfficerLevel))
        );

    /// <summary>
    /// Returns the player level from which on heroes can reach a level in their profession, or 0 if the table has no
    /// such level.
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

    /// <summary>The experience for one level in a profession.</summary>
    public sealed class MaxExpInfo(XMLNode row) : DInfoBase
    {
        /// <summary>The experience between the previous level and this one.</summary>
        public int MaxExp { get; } = Int(row, "@MaxExp");
    }

    /// <summary>The requirements of one post.</summary>
    public sealed class AssistJobCondition(XMLNode row) : DInfoBase
    {
        /// <summary>The profession that a hero needs for the post.</summary>
        public int AssistJob { get; } = Int(row, "@AssistJob");

        /// <summary>The number of the post.</summary>
        public int OfficerID { get; } = Int(row, "@OfficerID");

        /// <summary>The castle level from which on the post is open.</summary>
        public int NeedCityLevel { get; } = Int(row, "@NeedCityLevel");

        /// <summary>The text key of what the officer says first.</summary>
        public string FirstChat { get; } = Text(row, "@FirstChat");
    }

    /// <summary>What a hero needs to learn a profession.</summary>
    public sealed class AssistPolicyCondition(XMLNode row) : DInfoBase
    {
        /// <summary>The profession, as in AssistJobType.</summary>
        public int AssistJob { get; } = Int(row, "@AssistJob");

        /// <summary>The price of learning the profession, in copper.</summary>
        public int NeedCoppre { get; } = Int(row, "@NeedCoppre");

        /// <summary>The politics that the hero must have to learn the profession.</summary>
        public int NeedPolicy { get; } = Int(row, "@NeedPolicy");
    }

    /// <summary>The highest level in a profession for one player level.</summary>
    public sealed class AssistPLevelToOLevel(XMLNode row) : DInfoBase
    {
        public int PlayerLevel { get; } = Int(row, "@PlayerLevel");

        /// <summary>
        /// The highest level that the heroes of a player with this level can reach in their profession.
        /// </summary>
        public int OfficerLevel { get; } = Int(row, "@OfficerLevel");
    }
}
