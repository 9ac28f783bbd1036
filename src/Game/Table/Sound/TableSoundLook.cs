/*
 * Builds the scene object that carries the table's lasting sounds, pairing each audio source with
 * the component that drives it. A source has to appear twice, once in the component list and once
 * in its driver, or the driver would play one that is not part of the scene.
 */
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
        var ambience = new AudioSource { Clip = Resources.Load<AudioClip>(TerraceSounds.Sea), Loops = true, Priority = 220 };
        var clock = new AudioSource { Clip = Resources.Load<AudioClip>("Sounds/Clock") };
        // Has no clip of its own, since the driver hands one over with each checker.
        var bearOff = new AudioSource();
        return new SceneObject("Sounds")
        {
            Components =
            [
                ambience, new GameAmbientSoundPlayer { Source = ambience },
                .. Passing(TerraceSounds.Cicada, 1, 9), .. Passing(TerraceSounds.Gull, 25, 80),
                .. Passing(TerraceSounds.Halyard, 18, 55), .. Passing(TerraceSounds.Cup, 40, 120),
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

    private static Component[] Passing(string path, float least, float most)
    {
        // Each kind has its own source, because PassingSound sets clip, pan, pitch and volume anew
        // for each recording and would otherwise disturb another kind still sounding.
        var source = new AudioSource { Priority = 210 };
        return [source, new PassingSound { Source = source, Recordings = Resources.Load<AudioClip[]>(path)!, Pause = (least, most) }];
    }
}
