/*
 * Passes flat property names on to the two ReportSide objects Own and Enemy, so a value written
 * under one name is read under the other and there is no second copy to keep in step. SetItemInfo
 * replaces both objects once it accepts a text, so values set here before that call are lost. It
 * assigns the sides by mBrrColSubType: in a defender's report, the Role names lead to the second
 * side in the text, in an attacker's report to the first. The last few properties store values of
 * their own.
 */
namespace Ordovan.GameLogic.Net;

// Other names for the values of both sides. "Role" is the side of the report's owner.
public sealed partial class BattleReportUnit
{
    public int mBrrColRoleFormation
    {
        get => Own.Formation;
        set => Own.Formation = value;
    }
    /// <summary>
    /// SetItemInfo translates this as a text key only if its translatePlayerName is true.
    /// </summary>
    public string mstrBrrColRoleName
    {
        get => Own.Name;
        set => Own.Name = value;
    }
    public string mstrBrrColRoleGuildName
    {
        get => Own.Alliance;
        set => Own.Alliance = value;
    }
    /// <summary>
    /// ArmyID looks up the general by this value, so setting it can change the army found.
    /// </summary>
    public string mstrBrrColRoleCmdr
    {
        get => Own.Leader;
        set => Own.Leader = value;
    }
    public int mstrBrrColRoleSuitID
    {
        get => Own.LeaderSuit;
        set => Own.LeaderSuit = value;
    }
    public int mBrrColRoleCmdrLevel
    {
        get => Own.LeaderLevel;
        set => Own.LeaderLevel = value;
    }
    public int mBrrColRoleCmdrRankLevel
    {
        get => Own.LeaderQuality;
        set => Own.LeaderQuality = value;
    }
    public int mBrrColRoleRedRankLevel
    {
        get => Own.LeaderStars;
        set => Own.LeaderStars = value;
    }
    /// <summary>
    /// Counts soldiers after the battle; mBrrColRoleSolidersSum has the number before it.
    /// </summary>
    public int mBrrRoleResultSum
    {
        get => Own.SoldiersAfter;
        set => Own.SoldiersAfter = value;
    }
    public int mBrrColRoleSolidersSum
    {
        get => Own.SoldiersBefore;
        set => Own.SoldiersBefore = value;
    }
    public int mRoleSoldierLvType
    {
        get => Own.SoldierType;
        set => Own.SoldierType = value;
    }

    public int mBrrColEnemyFormation
    {
        get => Enemy.Formation;
        set => Enemy.Formation = value;
    }
    /// <summary>
    /// Stays readable when IsPlaceHidden is true; use ShownEnemy for display, which puts a question
    /// mark here and empties the alliance.
    /// </summary>
    public string mstrBrrColEnemyName
    {
        get => Enemy.Name;
        set => Enemy.Name = value;
    }
    public string mstrBrrColEnemyGuildName
    {
        get => Enemy.Alliance;
        set => Enemy.Alliance = value;
    }
    public string mstrBrrColEnemyCmdr
    {
        get => Enemy.Leader;
        set => Enemy.Leader = value;
    }
    public int mstrBrrColEnemySuitID
    {
        get => Enemy.LeaderSuit;
        set => Enemy.LeaderSuit = value;
    }
    public int mBrrColEnemyCmdrLevel
    {
        get => Enemy.LeaderLevel;
        set => Enemy.LeaderLevel = value;
    }
    public int mBrrColEnemyCmdrRankLevel
    {
        get => Enemy.LeaderQuality;
        set => Enemy.LeaderQuality = value;
    }
    public int mBrrColEnemyRedRankLevel
    {
        get => Enemy.LeaderStars;
        set => Enemy.LeaderStars = value;
    }
    public int mBrrEnemyResultSum
    {
        get => Enemy.SoldiersAfter;
        set => Enemy.SoldiersAfter = value;
    }
    public int mBrrColEnemySolidersSum
    {
        get => Enemy.SoldiersBefore;
        set => Enemy.SoldiersBefore = value;
    }
    public int mEnemySoliderLvType
    {
        get => Enemy.SoldierType;
        set => Enemy.SoldierType = value;
    }

    /// <summary>For an earlier fight of a march, the ID of the report of the last one.</summary>
    public string mstrFatherBrrColUid { get; set; } = "";

    /// <summary>
    /// Filled by SetItemInfo from the PreparingPlayer field; a text with the wrong number of fields
    /// leaves it as it was.
    /// </summary>
    public string resultPreparePlayer { get; set; } = "";

    /// <summary>For a battle of the alliance, the name of the member who fought it.</summary>
    public string mPlayerName { get; set; } = "";
}
