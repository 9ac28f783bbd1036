namespace Externals;

/// <summary>What the device can do, as an API level of the mobile platform. A desktop can do all that the newest one can.</summary>
public static class AndroidBuild
{
    public static int SDKInt => VersonCodes.TIRAMISU;

    public static class VersonCodes
    {
        public const int JELLY_BEAN = 16;
        public const int JELLY_BEAN_MR1 = 17;
        public const int JELLY_BEAN_MR2 = 18;
        public const int KITKAT = 19;
        public const int KITKAT_WATCH = 20;
        public const int L = 21;
        public const int LOLLIPOP = 21;
        public const int LOLLIPOP_MR1 = 22;
        public const int M = 23;
        public const int N = 24;
        public const int N_MR1 = 25;
        public const int O = 26;
        public const int O_MR1 = 27;
        public const int P = 28;
        public const int Q = 29;
        public const int R = 30;
        public const int S = 31;
        public const int S_V2 = 32;
        public const int TIRAMISU = 33;
    }
}
