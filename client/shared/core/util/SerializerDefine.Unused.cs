namespace Ordovan.GameLogic.Define;

/// <summary>Not in use: the file names of configuration tables. Each table's class names its file itself.</summary>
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
