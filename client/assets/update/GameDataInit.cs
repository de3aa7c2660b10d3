namespace Ordovan.GameLogic.Guide;

/// <summary>Loads what the game needs before the login scene: texts and tables first, then the resources of the map.</summary>
public sealed class GameDataInit
{
    readonly ConfigLoader configLoader = new();
    readonly MapResLoader mapResLoader = new();
    OnActionCallback? mInitDataOver;

    public void Init(OnActionCallback complete)
    {
        mInitDataOver = complete;
        API.Text.Init(configLoader);
        API.Serial.Init();
        FirstTables.Warm(configLoader);
        API.Sound.Init(API.Setting.MusicState, API.Setting.MusicVolume, API.Setting.SoundState, API.Setting.SoundVolume);
        API.Effect.Init();
        configLoader.StartLoader(InitClientResData);
    }

    void InitClientResData()
    {
        var map = MapResInitManager.INSTANCE;
        mapResLoader.AddCall(map.RegionClassCall);
        mapResLoader.AddCall(map.TileMapDataCall);
        mapResLoader.AddCall(map.MapDataABCall);
        mapResLoader.StartLoader(mInitDataOver!);
    }
}
