namespace Ordovan.GameLogic.Define;

/// <summary>The file names of configuration tables.</summary>
public static class SerializerDefine
{
    public const string Hero = "Hero";
    public const string Formation = "Formation";
    public const string GameConfig = "GameConfig";
    public const string ResouresIcon = "ResourcesIcon";
    public const string Redeploy = "Redeploy";
    public const string ResourcesBlock = "ResourcesBlock";
    public const string SkillInfo = "SkillInfo";
    public const string AllianceBuild = "AllianceBuild";
}

/// <summary>The actions that a player can choose for another player.</summary>
public static class ConmmonFuncDefine
{
    public const int ADDFRIEND = 10001;
    public const int SENDEMAIL = 10002;
    public const int INFORM_PLAYER = 10003;
}

/// <summary>Not in use.</summary>
public static class GameConstDefine
{
    public static int EventDefineCount => Enum.GetNames<EventDefine>().Length;
}

/// <summary>A fact about the player's alliance that the window of a contest shows, such as its level or rank.</summary>
public sealed class UIType
{
    public int Type;
    public string? Title;
    public string Content = "";
}

/// <summary>Not in use. One part of a table that is split over several files.</summary>
public sealed class MulitInfo
{
    public string FileName = "";
    public string KeyWord = "";
    public int Count;
}
