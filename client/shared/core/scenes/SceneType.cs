namespace Ordovan.GameLogic.Manager;

/// <summary>The scenes of the game. The main scene is the world map.</summary>
public enum SceneType
{
    None,
    LoginScene,
    MainScene,
    FightScene,
    CreatScene,
    MainCityScene,
}
