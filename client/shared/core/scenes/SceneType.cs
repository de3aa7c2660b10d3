namespace Ordovan.GameLogic.Manager;

/// <summary>The scenes of the game. The main scene is the world map.</summary>
public enum SceneType
{
    None,
    LoginScene,

    /// <summary>The world map.</summary>
    MainScene,

    /// <summary>A battle.</summary>
    FightScene,

    /// <summary>The role creation, where the player also chooses a province.</summary>
    CreatScene,

    /// <summary>The inside of a city.</summary>
    MainCityScene,
}
