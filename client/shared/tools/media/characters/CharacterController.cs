namespace Ordovan.Launch.Utils.Character;

/// <summary>
/// The base of the controllers for animated figures. A controller selects the animation from the figure's data, plays
/// it with the component on the same object, and forwards its events. The object itself belongs to the code that has
/// placed the figure.
/// </summary>
public class CharacterController : EventDispatcher
{
    const string NoPlayer = "CharacterController::Play spriteAnimation is null!";

    protected CharacterData? characterData;
    protected SpriteAnimation? spriteAnimation;
    protected SpriteRenderer? sprite;
    protected CharacterAnimation? mAnimation;

    /// <summary>The real time of the last turn, in seconds.</summary>
    protected float DireChangeLastTime;

    float _speed = 1;

    public CharacterController() { }

    public CharacterController(CharacterData? data) => SetData(data);

    /// <summary>The animation that was requested last, even if the figure doesn't have it.</summary>
    public string AnimationName { get; protected set; } = "";

    public bool isPlaying => spriteAnimation?.isPlaying == true;

    /// <summary>A factor for the speed of the animation.</summary>
    public float Speed
    {
        get => _speed;
        set
        {
            _speed = value;
            if (mAnimation is not null && spriteAnimation is not null)
                spriteAnimation.framerate = RateOf(mAnimation);
        }
    }

    public virtual void Init()
    {
        SetAlpha(alpha: 1);
        if (characterData is null)
            return;
        spriteAnimation = characterData.Owner.Get<SpriteAnimation>();
        sprite = characterData.Owner.Get<SpriteRenderer>();
        spriteAnimation?.AddEventListener(DispatchEventDefine.SPRITE_ANIMATION_EVENT_FINISHED, OnAnimationHandler);
        spriteAnimation?.AddEventListener(DispatchEventDefine.SPRITE_ANIMATION_EVENT_PAUSE, OnAnimationHandler);
        spriteAnimation?.AddEventListener(DispatchEventDefine.SPRITE_ANIMATION_EVENT_KEY, OnAnimationKeyHandler);
        spriteAnimation?.AddEventListener(DispatchEventDefine.SPRITE_ANIMATION_EVENT_SOUND, OnAnimationSoundHandler);
    }

    public override void Destroy()
    {
        base.Destroy();
        sprite = null;
        spriteAnimation?.RemoveEventListener(DispatchEventDefine.SPRITE_ANIMATION_EVENT_FINISHED, OnAnimationHandler);
        spriteAnimation?.RemoveEventListener(DispatchEventDefine.SPRITE_ANIMATION_EVENT_PAUSE, OnAnimationHandler);
        spriteAnimation?.RemoveEventListener(DispatchEventDefine.SPRITE_ANIMATION_EVENT_KEY, OnAnimationKeyHandler);
        spriteAnimation?.RemoveEventListener(DispatchEventDefine.SPRITE_ANIMATION_EVENT_SOUND, OnAnimationSoundHandler);
    }

    // ---------- overridden by subclasses

    /// <summary>Plays the default animation for this kind of figure.</summary>
    public virtual void AutoPlay() { }

    /// <summary>Turns the figure from one position towards another. Returns whether it has turned.</summary>
    public virtual bool Play(Vector3 cPos, Vector3 tPos) => false;

    /// <summary>
    /// Starts an animation. Returns false if it was the last one already, or if the figure doesn't have it.
    /// </summary>
    public virtual bool Play(string animationName) => false;

    // ---------- animation

    /// <summary>Switches to another animation, which continues at the frame number of the previous one.</summary>
    public bool UpdateAnimation(CharacterAnimation? animation, AnimationSound? sound)
    {
        if (animation is null)
            return false;
        if (spriteAnimation is null || characterData is null)
        {
            LogHelper.LogWarning("Please confirm whether to call Init()");
            return false;
        }
        mAnimation = animation;
        spriteAnimation.animationName = animation.Name;
        spriteAnimation.sound = sound;
        spriteAnimation.frames = animation.Sprites;
        spriteAnimation.framerate = RateOf(animation);
        spriteAnimation.loop = animation.loop;
        spriteAnimation.ignoreTimeScale = characterData.ignoreTimeScale;
        spriteAnimation.keyEvent = animation.keyEvent;
        spriteAnimation.keyIndex = animation.keyIndex;
        spriteAnimation.defaultIndex = animation.defaultFrameIndex;
        if (animation.Sprites.Length == 0 || sprite is null)
            return false;
        sprite.Sprite = animation.Sprites[0];
        return true;
    }

    /// <summary>Plays the animation from the beginning. Returns false if the figure can't be animated.</summary>
    public bool Play()
    {
        if (!HasPlayer())
            return false;
        spriteAnimation!.ResetToBeginning();
        spriteAnimation.Play();
        return true;
    }

    /// <summary>Continues the animation from its current frame.</summary>
    public void Start()
    {
        if (HasPlayer())
            spriteAnimation!.Play();
    }

    public void Pause()
    {
        if (HasPlayer())
            spriteAnimation!.Pause();
    }

    public void SetSpeed(float value) => Speed = value;

    // ---------- appearance

    public void SetColor(Color color)
    {
        if (sprite is not null)
            sprite.Color = color;
    }

    public void SetAlpha(float alpha)
    {
        if (sprite is not null)
            sprite.Color = sprite.Color with { A = alpha };
    }

    public void SetSortingLayerName(string layer)
    {
        if (sprite is not null)
            sprite.SortingLayer = layer;
    }

    public void SetOrderInLayer(int order)
    {
        if (sprite is not null)
            sprite.SortingOrder = order;
    }

    // ---------- helpers for subclasses

    protected void SetData(CharacterData? data)
    {
        if (data is null)
            return;
        characterData = data;
        data.controller = this;
    }

    /// <summary>
    /// Sets an animation and plays it from the beginning if requested. If the figure doesn't have it, this is logged.
    /// </summary>
    protected bool Apply(
        CharacterAnimation? animation,
        AnimationSound? sound,
        bool restart,
        GameDefine.Direction? direction
    )
    {
        if (UpdateAnimation(animation, sound))
            return !restart || Play();
        var facing = direction is null ? "" : " direction = " + direction;
        LogHelper.LogWarning(
            "UpdateAnimation failed. ",
            characterData?.Name,
            facing,
            " animationName = ",
            AnimationName
        );
        return false;
    }

    protected bool JustTurned =>
        characterData is not null && Time.RealNow - DireChangeLastTime < characterData.DireRate;

    /// <summary>
    /// Starts a turn and remembers its time. Returns false if the figure can't turn now, for example because it has
    /// only just turned.
    /// </summary>
    protected bool TryBeginTurn()
    {
        if (characterData is null || JustTurned)
            return false;
        DireChangeLastTime = Time.RealNow;
        return true;
    }

    /// <summary>Rotates the figure by 180 degrees if its images face the other way.</summary>
    protected void Turn(bool turnAround)
    {
        if (characterData is not null)
            characterData.Transform.Rotation = turnAround ? GameDefine.QUATERNION_180 : GameDefine.QUATERNION_0;
    }

    protected virtual void OnAnimationKeyHandler(BubbleEventBase e)
    {
        if (mAnimation is not null && characterData is not null)
            DispatchEvent(
                new SpriteAnimationKeyEvent(e.type, mAnimation.keyIndex, mAnimation.keyValue, characterData.Owner)
            );
    }

    protected virtual void OnAnimationSoundHandler(BubbleEventBase e)
    {
        if (mAnimation is not null)
            DispatchEvent(new SpriteAnimationSoundEvent(e.type, spriteAnimation!.sound));
    }

    void OnAnimationHandler(BubbleEventBase e)
    {
        // Only create the event if there is a listener, because animations end all the time.
        if (characterData is not null && HasEventListener(e.type))
            DispatchEvent(new SpriteAnimationEvent(e.type, this, characterData));
    }

    bool HasPlayer()
    {
        if (spriteAnimation is null)
            LogHelper.LogWarning(NoPlayer);
        return spriteAnimation is not null;
    }

    int RateOf(CharacterAnimation animation) => Math.Max(1, (int)(Speed * animation.framerate));

    // ---------- not in use

    /// <summary>Stops the animation at the end of the current run.</summary>
    public void Stop()
    {
        if (HasPlayer())
            spriteAnimation!.Stop();
    }

    /// <summary>
    /// Forgets the name of the current animation, so that the next one starts even if it has the same name.
    /// </summary>
    public void Reset() => AnimationName = "";

    public Vector3 GetDirection(Vector3 tPos) => tPos;
}
