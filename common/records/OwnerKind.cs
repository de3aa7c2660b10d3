namespace Common;

/// <summary>The kinds of objects that have records. Messages contain these numbers.</summary>
public enum OwnerKind
{
    /// <summary>An object in the player's scene, which is the player.</summary>
    SceneObject = 0,

    /// <summary>An item in a list of the player, such as a hero.</summary>
    ViewItem = 1,

    /// <summary>The player's scene.</summary>
    Scene = 2,

    /// <summary>A list of the player, such as that of their heroes. Messages call it a view.</summary>
    View = 3,
}
