using Engine;
using Externals;

namespace Game;

/// <summary>The sounds of the table that last, or that know how the game stands.</summary>
public static class TableSoundLook
{
    /// <summary>From the first checker that comes home to the last: an octave.</summary>
    private const float LowestPitch = 0.75f, HighestPitch = 1.5f;

    public static SceneObject Build()
    {
        var ambience = new AudioSource { Clip = Resources.Load<AudioClip>("Sounds/Terrace"), Loops = true, Priority = 220 };
        var clock = new AudioSource { Clip = Resources.Load<AudioClip>("Sounds/Clock") };
        var bearOff = new AudioSource();
        return new SceneObject("Sounds")
        {
            Components =
            [
                ambience, new GameAmbientSoundPlayer { Source = ambience },
                clock, new GameHardTimeoutSound { Source = clock },
                new RecordingAudioTransition(),
                bearOff,
                new BearOffIncreasingPitchSound
                {
                    AudioSource = bearOff,
                    PlayerSound = Resources.Load<AudioClip>("Sounds/BearOff"), OpponentSound = Resources.Load<AudioClip>("Sounds/BearOffByOpponent"),
                    Pitch = (LowestPitch, HighestPitch), Volume = (0.6f, 1),
                },
            ],
        };
    }
}
