namespace Ordovan.Launch.Define;

/// <summary>The names of the scenes, and directions, positions and soldiers that many features use.</summary>
public static class GameDefine
{
    public const string MainCity = "MainCity";
    public const string Battle = "Battle";
    public const string WorldMap = "WorldMap";
    public const string Main = "Main";

    public static readonly Vector2 VECTOR2_MAX = new(99999, 99999);

    /// <summary>A rotation by 180 degrees around the vertical axis.</summary>
    public static readonly Quaternion QUATERNION_180 = new(0, 1, 0, 0);

    public static readonly Quaternion QUATERNION_0 = Quaternion.Identity;

    /// <summary>The directions in which figures can face. The last eight lie between two of the others.</summary>
    public enum Direction
    {
        NULL = -1,
        Up,
        Down,
        Left,
        Right,
        Up_Left,
        Up_Right,
        Down_Left,
        Down_Right,

        // Each direction below is halfway between two of those above.
        Right_UP_Right,
        Right_Down_Right,
        Up_Up_Right,
        Up_Up_Left,
        Left_Up_Left,
        Left_Down_Left,
        Down_Down_Left,
        Down_Down_Right,
    }

    /// <summary>The kinds of soldiers that can be seen in an army on the map.</summary>
    public enum SoldierType
    {
        SOLDIER_TYPE_FOOTMAN = (int)SoldierClass.Infantry,
        SOLDIER_TYPE_RIDER = (int)SoldierClass.Cavalry,
        SOLDIER_TYPE_ARCHER = (int)SoldierClass.Archers,

        /// <summary>A foot soldier with a lance, for cities in the Asian style.</summary>
        SOLDIER_TYPE_LANCER = 10,

        /// <summary>Not in use: another foot soldier for cities in the Asian style.</summary>
        SOLDIER_TYPE_LENG = 11,
    }

    // ---------- not in use

    public static readonly Vector3 VECOTR3_MAX = new(99999, 99999, 99999);
    public static readonly Vector3 VECTOR3_ZERO = Vector3.Zero;
    public static readonly Vector3 ACTOR_POS_ZERO = Vector3.Zero;
}
